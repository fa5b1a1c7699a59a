import { ModuleOpenLO, UnlockLO } from '#config/table/guide';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BTN_ID, MainBtnConfig } from '#module/main/MainBtnConfig';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

type Rows = Map<string, ModuleOpenLO[]>;

/** Features that have opened and are still to be announced, each on the main screens that its row names. */
export class NewFeatures {
  /** By screen: all that are known to be open, and those of them that wait. */
  private readonly known: Rows = new Map();
  private readonly waiting: Rows = new Map();
  /** The first update after the login only notes what is open already: none of it is announced. */
  private hasBaseline = false;

  reset(): void {
    this.known.clear();
    this.waiting.clear();
    this.hasBaseline = false;
  }

  /** Notes which features are open whose conditions are of these kinds; answers those that weren't known. */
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

  /** Puts features on the list of their screens; the first call only tells what there was before. */
  announce(opened: Iterable<ModuleOpenLO>): void {
    if (this.hasBaseline) {
      for (const row of opened) {
        if (isThere(row)) for (const view of screensOf(row)) addRow(this.waiting, view, row);
      }
    }
    this.hasBaseline = true;
  }

  /** What waits for a screen, or for any. */
  getNext(view?: string): ModuleOpenLO[] | undefined {
    return view === undefined ? [...new Set([...this.waiting.values()].flat())] : this.waiting.get(view);
  }

  /** Somebody has used the button that a feature flies to: he knows it. Pages of the menu have more than their own. */
  visit(button: string): void {
    for (const { id, moduleId, flyPos } of this.getNext() ?? []) {
      const [, own] = (readJson(flyPos)[0] ?? '').split('#');
      if (own === button && (!button.startsWith('menu') || button === `menu${moduleId}`)) this.forget(id);
    }
  }

  /** It was shown on one screen, which does for all. */
  forget(id: number): void {
    for (const [view, rows] of this.waiting) {
      this.waiting.set(
        view,
        rows.filter((row) => row.id !== id),
      );
    }
  }
}

/** Features are built one after another, while the tables know them all: a jump or a button leads to those that are there. */
function isThere({ moduleId, flyPos }: ModuleOpenLO): boolean {
  if (JumpMgr.Ins.leadsTo(moduleId)) return true;
  const [screen, button = ''] = (readJson(flyPos)[0] ?? '').split('#');
  // The other screens of the menu have pages that open later.
  if (screen === 'MainView') return button !== `menu${Feature.Campaign}`;
  return MainBtnConfig.BTN_CONFIG.has(BTN_ID[button as keyof typeof BTN_ID]);
}

function screensOf({ flyView }: ModuleOpenLO): readonly string[] {
  return readJson(flyView);
}

function addRow(rows: Rows, view: string, row: ModuleOpenLO): boolean {
  const own = rows.get(view) ?? [];
  if (own.some(({ id }) => id === row.id)) return false;
  rows.set(view, [...own, row]);
  return true;
}
