// What the pages of the game share. One that the game has opened in a browser can talk back to it: the game has put a
// door at the end of the address, "#game=1234/key". Other visitors have none.
const game = (() => {
  const found = /^(.*)[#&]game=(\d+\/\w+)$/.exec(location.hash);
  if (found) {
    sessionStorage.game = found[2];  // for the next pages in this tab
    history.replaceState(null, '', location.pathname + location.search + found[1]);
  }
  const door = sessionStorage.game && `http://127.0.0.1:${sessionStorage.game}`;
  const tell = (text) => door && navigator.sendBeacon(door, text);  // which arrives although the page is left
  tell('ls');
  addEventListener('pageshow', () => {
    if (found && found[1].length > 1) document.getElementById(found[1].slice(1))?.scrollIntoView();
    tell('le');
  });
  addEventListener('pagehide', () => tell('bye'));

  // The game's pictures lie here back to front.
  const seen = new IntersectionObserver((all) => all.filter((each) => each.isIntersecting).forEach(async ({ target }) => {
    seen.unobserve(target);
    const bytes = new Uint8Array(await (await fetch(new URL(target.dataset.from).pathname)).arrayBuffer()).reverse();
    target.src = URL.createObjectURL(new Blob([bytes], { type: 'image/png' }));
  }), { rootMargin: '300px' });

  return {
    isThere: Boolean(door),
    // `commands` as the server has written them. False if the game no longer listens to this page.
    run: async (commands) => {
      const body = '?qv_protocol_engine=' + encodeURIComponent(commands);
      return Boolean(door) && (await fetch(door, { method: 'POST', body }).catch(() => ({}))).ok === true;
    },
    showPicture: (image, from) => { image.dataset.from = from, seen.observe(image); },
  };
})();
