import { LogMgr } from '#runtime/LogMgr';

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
  /** Entries in the host that must stay as they are. */
  private readonly locked = new Set<string>();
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

  /** Answers whether the device keeps it beyond this run. */
  setItem(key: string, text: string): boolean {
    const isStored = !this.locked.has(key) && this.attempt((host) => host.setItem(key, text));
    if (isStored) this.kept.delete(key);
    else this.kept.set(key, text);
    return isStored;
  }

  /**
   * Puts an entry that nobody can read out of the way, and keeps it under another name. Where there is no room for that
   * it stays, and what takes its place lasts for this run.
   */
  setAside(key: string): void {
    const text = this.getItem(key);
    if (!text) return;
    const isMoved = this.attempt((host) => {
      let place = `${key}.aside`;
      while ((host.getItem(place) ?? text) !== text) place += '+';
      host.setItem(place, text);
      host.removeItem(key);
    });
    if (isMoved) this.kept.delete(key);
    else {
      this.locked.add(key);
      this.kept.set(key, undefined);
    }
  }

  removeItem(key: string): void {
    if (!this.locked.has(key) && this.attempt((host) => host.removeItem(key))) this.kept.delete(key);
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
