let channel: MessageChannel | undefined;
const waiting: (() => void)[] = [];

/** Fulfilled once every promise that can settle now has settled, with all that hangs on it. */
export function settlePromises(): Promise<void> {
  return new Promise((resolve) => {
    if (typeof setImmediate === 'function') {
      setImmediate(resolve);
      return;
    }
    // Browsers slow timers down, but not messages.
    if (!channel) {
      channel = new MessageChannel();
      channel.port1.onmessage = () => waiting.shift()?.();
    }
    waiting.push(resolve);
    channel.port2.postMessage(undefined);
  });
}
