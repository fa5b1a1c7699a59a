import { LogMgr } from '#runtime/LogMgr';

/** Texts that are kept when the program ends. */
export interface TextStorage {
  getItem(key: string): string | null | undefined;
  setItem(key: string, text: string): void;
  removeItem(key: string): void;
}

/** Keeps entries in memory that the host's storage refuses because it is full or switched off. */
export class SafeStorage implements TextStorage {
  /** Entries that the host has refused; undefined for one that it wouldn't remove. */
  private readonly memory = new Map<string, string | undefined>();
  /** Entries in the host that must stay as they are. */
  private readonly locked = new Set<string>();
  private isReported = false;

  constructor(private readonly host: () => TextStorage | null | undefined) {}

  getItem(key: string): string | undefined {
    if (this.memory.has(key)) return this.memory.get(key);
    let text: string | undefined;
    this.attempt((host) => {
      text = host.getItem(key) ?? undefined;
    });
    return text;
  }

  /** Returns whether the device has stored the entry. If not, it lasts for this run. */
  setItem(key: string, text: string): boolean {
    const isStored = !this.locked.has(key) && this.attempt((host) => host.setItem(key, text));
    if (isStored) this.memory.delete(key);
    else this.memory.set(key, text);
    return isStored;
  }

  /**
   * Moves an unreadable entry to another key, so that it isn't lost. If there is no room for the copy, the entry stays
   * in the host, and its replacement only lasts for this run.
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
    if (isMoved) this.memory.delete(key);
    else {
      this.locked.add(key);
      this.memory.set(key, undefined);
    }
  }

  removeItem(key: string): void {
    if (!this.locked.has(key) && this.attempt((host) => host.removeItem(key))) this.memory.delete(key);
    else this.memory.set(key, undefined);
  }

  private attempt(action: (host: TextStorage) => void): boolean {
    try {
      // On some hosts the mere access to the storage throws.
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
