// Shared by all web pages of the game, which are shown inside the game or in a browser. If the game has opened the
// browser, the page's address ends with an endpoint for messages to the game: "#game=127.1.2.3:1234/key".
const game = (() => {
  const isInside = navigator.userAgent.includes('Velmorine/');
  const asked = new URLSearchParams(location.search);
  const found = /^(.*)[#&]game=(127[.\d]+:\d+\/\w+)$/.exec(location.hash);
  if (found) {
    sessionStorage.game = found[2];  // for the next pages in this tab
    // Remove the player's login from the address. If the tab is still open after the game has quit, another program
    // may be using its port, and would receive the address with each request.
    const kept = new URLSearchParams(asked);
    kept.delete('req');
    history.replaceState(null, '', `${location.pathname}?${kept}${found[1]}`);
  }
  const door = sessionStorage.game && `http://${sessionStorage.game}`;
  const tell = (text) => door && navigator.sendBeacon(door, text);  // arrives even if the player leaves the page
  tell('ls');
  addEventListener('pageshow', () => tell('le'));
  addEventListener('pagehide', () => tell('bye'));

  // The server stores the game's images in reverse byte order.
  const seen = new IntersectionObserver((all) => all.filter((each) => each.isIntersecting).forEach(async ({ target }) => {
    seen.unobserve(target);
    const bytes = new Uint8Array(await (await fetch(new URL(target.dataset.from).pathname)).arrayBuffer()).reverse();
    target.src = URL.createObjectURL(new Blob([bytes], { type: 'image/png' }));
  }), { rootMargin: '300px' });

  const language = [asked.get('in'), navigator.language.slice(0, 2)].find((each) => ['ko', 'ja', 'en'].includes(each)) || 'en';
  const root = document.documentElement;
  root.lang = language, root.classList.toggle('inside', isInside);
  root.classList.toggle('titled', isInside && asked.has('in'));  // the game's frame has a title (urls.csv)

  return {
    asked, language,
    speak: (words) => words[language],
    isThere: isInside || Boolean(door),
    // Sends commands from the server to the game. Returns false if the game no longer accepts messages from this page.
    run: async (commands) => {
      const body = '?qv_protocol_engine=' + encodeURIComponent(commands);
      if (isInside) return postMessage(body, location.origin), true;
      return Boolean(door) && (await fetch(door, { method: 'POST', body }).catch(() => ({}))).ok === true;
    },
    showPicture: (image, from) => { image.dataset.from = from, seen.observe(image); },
  };
})();
