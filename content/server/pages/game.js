// What the pages of the game share. The game itself shows them, or has opened them in a browser: then it has put a door
// back to itself at the end of the address, "#game=127.1.2.3:1234/key". Other visitors have none.
const game = (() => {
  const isInside = navigator.userAgent.includes('Velmorine/');
  const asked = new URLSearchParams(location.search);
  const found = /^(.*)[#&]game=(127[.\d]+:\d+\/\w+)$/.exec(location.hash);
  if (found) {
    sessionStorage.game = found[2];  // for the next pages in this tab
    // The tab may outlive the game. Whoever has its port then, and is asked from here, mustn't read the login.
    const kept = new URLSearchParams(asked);
    kept.delete('req');
    history.replaceState(null, '', `${location.pathname}?${kept}${found[1]}`);
  }
  const door = sessionStorage.game && `http://${sessionStorage.game}`;
  const tell = (text) => door && navigator.sendBeacon(door, text);  // which arrives although the page is left
  tell('ls');
  addEventListener('pageshow', () => tell('le'));
  addEventListener('pagehide', () => tell('bye'));

  // The game's pictures lie here back to front.
  const seen = new IntersectionObserver((all) => all.filter((each) => each.isIntersecting).forEach(async ({ target }) => {
    seen.unobserve(target);
    const bytes = new Uint8Array(await (await fetch(new URL(target.dataset.from).pathname)).arrayBuffer()).reverse();
    target.src = URL.createObjectURL(new Blob([bytes], { type: 'image/png' }));
  }), { rootMargin: '300px' });

  const language = [asked.get('in'), navigator.language.slice(0, 2)].find((each) => ['ko', 'ja', 'en'].includes(each)) || 'en';
  const root = document.documentElement;
  root.lang = language, root.classList.toggle('inside', isInside);
  root.classList.toggle('titled', isInside && asked.has('in'));  // urls.csv names the language, and the title for the frame

  return {
    asked, language,
    speak: (words) => words[language],
    isThere: isInside || Boolean(door),
    // `commands` as the server has written them. False if the game no longer listens to this page.
    run: async (commands) => {
      const body = '?qv_protocol_engine=' + encodeURIComponent(commands);
      if (isInside) return postMessage(body, location.origin), true;
      return Boolean(door) && (await fetch(door, { method: 'POST', body }).catch(() => ({}))).ok === true;
    },
    showPicture: (image, from) => { image.dataset.from = from, seen.observe(image); },
  };
})();
