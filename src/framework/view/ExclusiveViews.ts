import type { ExclusiveGroup, UILayerType } from './UIEnums';

interface Request {
  key: unknown;
  layer: UILayerType;
  data: unknown;
}

interface Member {
  group: ExclusiveGroup;
  order: number;
}

/** Views of one group are never shown together: further ones wait, each of them once and with its latest data. */
export class ExclusiveViews {
  private readonly members = new Map<string, Member>();
  private readonly waiting = new Map<string, Request>();

  add(group: ExclusiveGroup, names: string[], order: number): void {
    for (const name of names) this.members.set(name, { group, order });
  }

  remove(names: string[]): void {
    for (const name of names) {
      this.members.delete(name);
      this.waiting.delete(name);
    }
  }

  forget(name: string): void {
    this.waiting.delete(name);
  }

  forgetWhere(test: (name: string, request: Request) => boolean): void {
    for (const [name, request] of this.waiting) if (test(name, request)) this.waiting.delete(name);
  }

  /** Returns true, and keeps the request for later, while another view of the group is open. */
  mustWait(name: string, request: Request, isOpen: (name: string) => boolean): boolean {
    const group = this.members.get(name)?.group;
    if (group === undefined) return false;
    const busy = this.isBusy(group, isOpen, name);
    if (busy) this.waiting.set(name, request);
    else this.waiting.delete(name);
    return busy;
  }

  /** Removes and returns the request to open next: the first in the views' order whose group is free. */
  next(isOpen: (name: string) => boolean): Request | undefined {
    const orderOf = (name: string) => this.members.get(name)?.order ?? 0;
    const names = [...this.waiting.keys()].sort((a, b) => orderOf(a) - orderOf(b));
    for (const name of names) {
      const member = this.members.get(name);
      if (!member || this.isBusy(member.group, isOpen, name)) continue;
      const request = this.waiting.get(name);
      this.waiting.delete(name);
      return request;
    }
    return undefined;
  }

  private isBusy(group: ExclusiveGroup, isOpen: (name: string) => boolean, but: string): boolean {
    for (const [name, member] of this.members) {
      if (member.group === group && name !== but && isOpen(name)) return true;
    }
    return false;
  }
}
