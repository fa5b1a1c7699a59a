/**
 * Stands in the page itself and brings its scripts. A script that a browser has failed to load once stays lost to it
 * until the page is loaded anew. For the first ones the page does that; each later one is fetched first, with everything
 * that it imports, and tried again.
 */
globalThis.boot = (entry, hostScript) => {
  const PAUSES = [300, 1000, 3000];
  const LONGEST_WAIT = 30000;
  const isChinese = /^zh/i.test(navigator.language);
  const words = {
    lost: isChinese ? '网络不太好，点一下再试' : 'The line is weak. Tap to try again',
    old: isChinese
      ? '这个浏览器画不出游戏（缺少 WebGL），换一个试试'
      : "This browser can't draw the game (no WebGL)",
  };
  const pause = (time) => new Promise((done) => setTimeout(done, time));

  async function tryAgain(action) {
    for (let i = 0; ; i++) {
      try {
        return await action();
      } catch (error) {
        if (i >= PAUSES.length) throw error;
        await pause(PAUSES[i]);
      }
    }
  }

  /** By address: the addresses of what a script imports. */
  const scripts = new Map();
  async function read(url) {
    const reply = await fetch(url, { signal: AbortSignal.timeout(LONGEST_WAIT) });
    if (!reply.ok) throw new Error(`${reply.status} ${url}`);
    const code = await reply.text();
    return [...code.matchAll(/(?:\bfrom|\bimport)\s*["'](\.[^"']+\.js)["']/g)].map(
      ([, name]) => new URL(name, url).href,
    );
  }
  async function fetchAll(url, seen) {
    if (seen.has(url)) return;
    seen.add(url);
    if (!scripts.has(url))
      scripts.set(
        url,
        tryAgain(() => read(url)),
      );
    const needed = await scripts.get(url).catch((error) => {
      scripts.delete(url);
      throw error;
    });
    await Promise.all(needed.map((other) => fetchAll(other, seen)));
  }
  globalThis.loadCode = async (name, base) => {
    const url = new URL(name, base).href;
    await fetchAll(url, new Set());
    return import(url);
  };

  const runHostScript = () =>
    new Promise((done, failed) => {
      const script = document.createElement('script');
      Object.assign(script, { src: hostScript, onload: done, onerror: failed });
      document.head.append(script);
    });

  function hasWebGl() {
    const canvas = document.createElement('canvas');
    return Boolean(canvas.getContext('webgl2') ?? canvas.getContext('webgl'));
  }

  const sign = document.getElementById('sign') ?? document.createElement('div');
  /** What the page shows while the game can't: signs of life, and at worst plain words that take a tap. */
  globalThis.pageSign = {
    gone() {
      // What can't go on stays said, whatever opens meanwhile.
      if (sign.className !== 'lost') sign.remove();
    },
    lost() {
      sign.className = 'lost';
      sign.textContent = hasWebGl() ? words.lost : words.old;
      sign.onclick = () => location.reload();
      document.body.append(sign);
    },
  };

  /** What a fresh page may mend is tried once by itself: whoever has just come should see no fault. */
  function beginAnew() {
    const MARK = 'began-anew';
    try {
      if (sessionStorage.getItem(MARK)) sessionStorage.removeItem(MARK);
      else {
        sessionStorage.setItem(MARK, 'yes');
        location.reload();
        return true;
      }
    } catch {
      // Pages without a memory would begin anew for ever.
    }
    return false;
  }

  async function start() {
    try {
      if (hostScript) await tryAgain(runHostScript);
      // The page's head has asked for it and all that it needs already.
      await import(new URL(entry, location.href).href);
    } catch (error) {
      console.error(error);
      if (!hasWebGl() || !beginAnew()) globalThis.pageSign.lost();
    }
  }
  start();
};
