import type { Sample } from '#framework/view/samples';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { allViewRefs, findViewRef } from '#framework/view/viewRef';
import { ActivityConfig, type ActivityOpenData } from '#module/activity/ActivityConfig';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActEntranceView } from '#module/activity/views';
import { CommonModule } from '#module/common/CommonModule';
import { Feature } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';

/** Seconds within which a screen must come. */
const PATIENCE = 20;

const files = import.meta.glob<{ default: Sample[] }>('/src/module/*/samples.ts');
let samples: Promise<Sample[]> | undefined;

/** A feature that is broken at the moment takes no other's samples away. */
async function load(): Promise<Sample[]> {
  const loaded = await Promise.allSettled(Object.values(files).map((file) => file()));
  return loaded.flatMap((result) => {
    if (result.status === 'fulfilled') return result.value.default;
    console.error(result.reason);
    return [];
  });
}

/** Tells whether the screen has come, or has been there and is gone again. */
function comes(name: string): Promise<boolean> {
  return new Promise((resolve) => {
    const ends = [UIEventType.OpenAnimationDone, UIEventType.Close] as const;
    const hear = (_: unknown, [other]: unknown[]) => {
      if (other === name) answer(true);
    };
    const answer = (came: boolean) => {
      for (const event of ends) UIMgr.Ins.removeListener(event, hear);
      resolve(came);
    };
    for (const event of ends) UIMgr.Ins.addListener(event, hear);
    clock.after(PATIENCE * 1000, () => answer(false));
  });
}

/** Pages of activities stand in the window of their entrance: the screen that shows one, and what it is told. */
function placeOf(name: string, data: unknown): readonly [screen: string, data: unknown] {
  const code = (data as ActivityOpenData | undefined)?.activityCode ?? 0;
  const entrance = ActivityModule.Ins.getActEntranceByCode(code);
  const isPage = entrance > 0 && ActivityConfig.Ins.getConfig(code)?.view?.name === name;
  return isPage ? [ActEntranceView.name, { entrance, code, viewParams: data }] : [name, data];
}

/** Where the pages are that were opened. */
const windows = new Map<string, string>();

/** Stood there before anybody asked, as the main screens do. */
const standing = new Set<string>();

/** Every screen of the game by its name, opened with its sample data. */
export const screens = {
  names: () => allViewRefs().map(({ name }) => name),
  async open(name: string): Promise<boolean> {
    if (!findViewRef(name)) {
      console.error(`There is no screen "${name}"`);
      return false;
    }
    if (UIMgr.Ins.isOpen(name)) {
      standing.add(name);
      return true;
    }
    samples ??= load();
    const sample = (await samples).find(({ ref }) => ref.name === name);
    const [screen, data] = placeOf(name, sample?.data());
    windows.set(name, screen);
    const coming = comes(screen);
    UIMgr.Ins.open(screen, sample?.layer ?? UILayerType.View, data);
    const came = await coming;
    // Whoever has asked for a moment wants to look at it at leisure.
    const view = UIMgr.Ins.getView(name);
    if (view?.stays) view.stays = Number.POSITIVE_INFINITY;
    return came;
  },
  close(name: string): void {
    if (standing.delete(name)) return;
    const screen = windows.get(name) ?? name;
    const isMain = UIMgr.Ins.getLayerOf(screen) === UILayerType.FullScreen;
    UIMgr.Ins.close(screen, false);
    // The adventure has made room for it.
    if (isMain) CommonModule.Ins.switchMainState(Feature.Risk, true);
  },
};
