import { ModuleOpenLO, UnlockLO } from '#config/table/guide';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BTN_ID, MainBtnConfig } from '#module/main/MainBtnConfig';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

type Rows = Map<string, ModuleOpenLO[]>;

/** Finds newly opened features and queues their announcements on the main screens named in their rows. */
export class NewFeatures {
  /** Features known to be open, by screen. */
  private readonly known: Rows = new Map();
  /** Features still to be announced, by screen. */
  private readonly waiting: Rows = new Map();
  /** The first update after the login only notes what is open already: none of it is announced. */
  private hasBaseline = false;

  reset(): void {
    this.known.clear();
    this.waiting.clear();
    this.hasBaseline = false;
  }

  /** Notes the open features whose conditions are of these kinds, and returns those that are new. */
  update(kinds: readonly number[]): ModuleOpenLO[] {
    const opened = new Set<ModuleOpenLO>();
    for (const row of ModuleOpenLO.store.getValues()) {
      const [kind] = readJson(UnlockLO.get(row.moduleId)?.condition);
      if (!row.isOpen || !kinds.includes(kind as number)) continue;
      if (!UnlockMgr.Ins.checkPass(row.moduleId).allow) continue;
      for (const view of screensOf(row)) if (addRow(this.known, view, row)) opened.add(row);
    }
    return [...opened];
  }

  /** Queues features for announcement on their screens. The first call after the login queues nothing. */
  announce(opened: Iterable<ModuleOpenLO>): void {
    if (this.hasBaseline) {
      for (const row of opened) {
        if (isReachable(row)) for (const view of screensOf(row)) addRow(this.waiting, view, row);
      }
    }
    this.hasBaseline = true;
  }

  /** Features still to be announced on a screen, or on any screen if there is no `view`. */
  getNext(view?: string): ModuleOpenLO[] | undefined {
    return view === undefined ? [...new Set([...this.waiting.values()].flat())] : this.waiting.get(view);
  }

  /** Drops the announcement of the feature whose button was used. A menu button only counts for its own page. */
  visit(button: string): void {
    for (const { id, moduleId, flyPos } of this.getNext() ?? []) {
      const [, target] = (readJson(flyPos)[0] ?? '').split('#');
      if (target === button && (!button.startsWith('menu') || button === `menu${moduleId}`)) this.forget(id);
    }
  }

  /** Removes a feature from the queues of all screens. */
  forget(id: number): void {
    for (const [view, rows] of this.waiting) {
      this.waiting.set(
        view,
        rows.filter((row) => row.id !== id),
      );
    }
  }
}

/** Whether a jump or a button leads to the feature. The tables also list features that the client doesn't have. */
function isReachable({ moduleId, flyPos }: ModuleOpenLO): boolean {
  if (JumpMgr.Ins.leadsTo(moduleId)) return true;
  const [screen, button = ''] = (readJson(flyPos)[0] ?? '').split('#');
  // The other menu screens contain pages that no jump leads to.
  if (screen === 'MainView') return button !== `menu${Feature.Campaign}`;
  return MainBtnConfig.BTN_CONFIG.has(BTN_ID[button as keyof typeof BTN_ID]);
}

function screensOf({ flyView }: ModuleOpenLO): readonly string[] {
  return readJson(flyView);
}

function addRow(rows: Rows, view: string, row: ModuleOpenLO): boolean {
  const present = rows.get(view) ?? [];
  if (present.some(({ id }) => id === row.id)) return false;
  rows.set(view, [...present, row]);
  return true;
}
