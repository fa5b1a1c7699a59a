/**
 * Inlined in the page, whose scripts it loads. A browser never retries a module that has failed to load, until the page
 * is reloaded. So the page reloads itself if its first scripts fail. Later scripts are first fetched with all their
 * imports, with retries, and then imported. Written for browsers since 2018, as it tells players whose browser is too
 * old for the game.
 */
window.boot = (entry, hostScript) => {
  const RETRY_DELAYS = [300, 1000, 3000];
  const FETCH_TIMEOUT = 30000;
  /** Whether this is one of the browsers that the game is built for: they all have this function. */
  const isSupported = 'at' in Array.prototype;
  const isChinese = /^zh/i.test(navigator.language);
  const words = {
    lost: isChinese ? '网络不太好，点一下再试' : 'The connection is weak. Tap to try again',
    old: isChinese
      ? '这个浏览器太旧了，更新一下或换一个试试'
      : 'This browser is too old. Update it, or try another one',
    blind: isChinese
      ? '这个浏览器画不出游戏（缺少 WebGL），换一个试试'
      : "This browser can't draw the game (no WebGL)",
  };
  const pause = (time) => new Promise((done) => setTimeout(done, time));

  async function withRetries(action) {
    for (let i = 0; ; i++) {
      try {
        return await action();
      } catch (error) {
        if (i >= RETRY_DELAYS.length) throw error;
        await pause(RETRY_DELAYS[i]);
      }
    }
  }

  /** The URLs that each script imports, by the script's URL. */
  const importsByUrl = new Map();
  async function fetchImports(url) {
    const limit = new AbortController();
    setTimeout(() => limit.abort(), FETCH_TIMEOUT);
    const reply = await fetch(url, { signal: limit.signal });
    // Some servers answer with the game's page when they don't know a file.
    if (!reply.ok || /^text\/html/.test(reply.headers.get('content-type'))) {
      if (window.followRelease) window.followRelease();
      throw new Error(`${reply.status} ${url}`);
    }
    const code = await reply.text();
    return [...code.matchAll(/(?:\bfrom|\bimport)\s*["'](\.[^"']+\.js)["']/g)].map(
      ([, name]) => new URL(name, url).href,
    );
  }
  async function fetchAll(url, seen) {
    if (seen.has(url)) return;
    seen.add(url);
    if (!importsByUrl.has(url))
      importsByUrl.set(
        url,
        withRetries(() => fetchImports(url)),
      );
    const needed = await importsByUrl.get(url).catch((error) => {
      importsByUrl.delete(url);
      throw error;
    });
    await Promise.all(needed.map((other) => fetchAll(other, seen)));
  }
  /** Imports a script. `others` are scripts that will be needed with it, so that all load at the same time. */
  window.loadCode = async (name, base, ...others) => {
    const [url, ...ahead] = [name, ...others].map((file) => new URL(file, base).href);
    const loading = fetchAll(url, new Set());
    // A failed script is loaded again when it is needed.
    for (const other of ahead) fetchAll(other, new Set()).catch(() => {});
    await loading;
    return import(url);
  };

  const runHostScript = () =>
    new Promise((done, failed) => {
      const script = document.createElement('script');
      const onerror = () => failed(new Error(`${hostScript} can't be loaded`));
      Object.assign(script, { src: hostScript, onload: done, onerror });
      document.head.append(script);
    });

  function hasWebGl() {
    const canvas = document.createElement('canvas');
    return Boolean(canvas.getContext('webgl2') || canvas.getContext('webgl'));
  }

  const sign = document.getElementById('sign') || document.createElement('div');
  /**
   * The page's own sign, shown while the game can't draw: first that it loads, and after a failure an error message
   * that reloads the page when tapped.
   */
  window.pageSign = {
    gone() {
      // An error message stays, even if a part of the game opens meanwhile.
      if (sign.className !== 'lost') sign.remove();
    },
    lost() {
      sign.className = 'lost';
      sign.textContent = !isSupported ? words.old : !hasWebGl() ? words.blind : words.lost;
      sign.onclick = () => location.reload();
      document.body.append(sign);
    },
  };

  /** Reloads the page once, as that often helps. Returns false if the page was reloaded before. */
  function reloadOnce() {
    const MARK = 'began-anew';
    try {
      if (sessionStorage.getItem(MARK)) sessionStorage.removeItem(MARK);
      else {
        sessionStorage.setItem(MARK, 'yes');
        location.reload();
        return true;
      }
    } catch {
      // Without session storage, the page would reload for ever.
    }
    return false;
  }

  async function start() {
    if (!isSupported) {
      window.pageSign.lost();
      return;
    }
    try {
      if (hostScript) await withRetries(runHostScript);
      // The page's head preloads it with all its imports.
      await import(new URL(entry, location.href).href);
    } catch (error) {
      console.error(error);
      if (!hasWebGl() || !reloadOnce()) window.pageSign.lost();
    }
  }
  start();
};
