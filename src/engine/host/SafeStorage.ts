import { LogMgr } from '#framework/runtime/LogMgr';

/** Texts that outlive the program. */
export interface TextStorage {
  getItem(key: string): string | null | undefined;
  setItem(key: string, text: string): void;
  removeItem(key: string): void;
}

/** What the host's storage refuses, because it is full or switched off, is kept for this run. */
export class SafeStorage implements TextStorage {
  /** Nothing stands for an entry that the host wouldn't remove. */
  private readonly kept = new Map<string, string | undefined>();
  private isReported = false;

  constructor(private readonly host: () => TextStorage | null | undefined) {}

  getItem(key: string): string | undefined {
    if (this.kept.has(key)) return this.kept.get(key);
    let text: string | undefined;
    this.attempt((host) => {
      text = host.getItem(key) ?? undefined;
    });
    return text;
  }

  setItem(key: string, text: string): void {
    if (this.attempt((host) => host.setItem(key, text))) this.kept.delete(key);
    else this.kept.set(key, text);
  }

  removeItem(key: string): void {
    if (this.attempt((host) => host.removeItem(key))) this.kept.delete(key);
    else this.kept.set(key, undefined);
  }

  private attempt(action: (host: TextStorage) => void): boolean {
    try {
      // Some hosts refuse already to hand their storage out.
      const host = this.host();
      if (!host) throw new Error('the host has no storage');
      action(host);
      return true;
    } catch (error) {
      if (!this.isReported) LogMgr.logWarning('The device stores nothing; values last for this run', error);
      this.isReported = true;
      return false;
    }
  }
}
