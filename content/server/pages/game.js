// Shared by all web pages of the game, which are shown inside the game or in a browser. If the game has opened the
// browser, the page's address ends with an endpoint for messages to the game: "#game=127.1.2.3:1234/key".
const game = (() => {
  const isInsideGame = navigator.userAgent.includes('Velmorine/');
  const parameters = new URLSearchParams(location.search);
  const hashMatch = /^(.*)[#&]game=(127[.\d]+:\d+\/\w+)$/.exec(location.hash);
  if (hashMatch) {
    sessionStorage.game = hashMatch[2];  // for the next pages in this tab
    // Remove the player's login from the address. If the tab is still open after the game has quit, another program
    // may be using its port, and would receive the address with each request.
    const safeParameters = new URLSearchParams(parameters);
    safeParameters.delete('req');
    history.replaceState(null, '', `${location.pathname}?${safeParameters}${hashMatch[1]}`);
  }
  const endpointUrl = sessionStorage.game && `http://${sessionStorage.game}`;
  // The message arrives even if the player leaves the page.
  const notifyGame = (message) => endpointUrl && navigator.sendBeacon(endpointUrl, message);
  notifyGame('ls');
  addEventListener('pageshow', () => notifyGame('le'));
  addEventListener('pagehide', () => notifyGame('bye'));

  // The server stores the game's images in reverse byte order.
  const loadImage = async (image) => {
    const bytes = new Uint8Array(await (await fetch(new URL(image.dataset.url).pathname)).arrayBuffer()).reverse();
    image.src = URL.createObjectURL(new Blob([bytes], { type: 'image/png' }));
  };
  const imageObserver = new IntersectionObserver((entries) => {
    for (const { target } of entries.filter((entry) => entry.isIntersecting)) {
      imageObserver.unobserve(target);
      loadImage(target);
    }
  }, { rootMargin: '300px' });

  const languages = ['ko', 'ja', 'en'];
  const language =
    [parameters.get('in'), navigator.language.slice(0, 2)].find((code) => languages.includes(code)) || 'en';
  const root = document.documentElement;
  root.lang = language, root.classList.toggle('inside', isInsideGame);
  root.classList.toggle('titled', isInsideGame && parameters.has('in'));  // the game's frame has a title (urls.csv)

  return {
    parameters, language,
    translate: (translations) => translations[language],
    isReachable: isInsideGame || Boolean(endpointUrl),
    // Sends commands from the server to the game. Returns false if the game no longer accepts messages from this page.
    run: async (commands) => {
      const body = '?qv_protocol_engine=' + encodeURIComponent(commands);
      if (isInsideGame) return postMessage(body, location.origin), true;
      return Boolean(endpointUrl) && (await fetch(endpointUrl, { method: 'POST', body }).catch(() => ({}))).ok === true;
    },
    showImage: (image, url) => { image.dataset.url = url, imageObserver.observe(image); },
  };
})();
