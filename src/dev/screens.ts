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

/** Seconds within which a screen must open. */
const OPEN_TIMEOUT = 20;

const files = import.meta.glob<{ default: Sample[] }>('/src/module/*/samples.ts');
let samples: Promise<Sample[]> | undefined;

/** Loads the sample data of all features. Files with errors are skipped. */
async function loadSamples(): Promise<Sample[]> {
  const loaded = await Promise.allSettled(Object.values(files).map((file) => file()));
  return loaded.flatMap((result) => {
    if (result.status === 'fulfilled') return result.value.default;
    console.error(result.reason);
    return [];
  });
}

/** Waits until a screen has opened, even if it closes at once. False after the timeout. */
function waitForScreen(name: string): Promise<boolean> {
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
    clock.after(OPEN_TIMEOUT, () => answer(false));
  });
}

/** The screen to open for a view, and its data. An activity's page opens inside the window of its entrance. */
function placeOf(name: string, data: unknown): readonly [screen: string, data: unknown] {
  const code = (data as ActivityOpenData | undefined)?.activityCode ?? 0;
  const entrance = ActivityModule.Ins.getActEntranceByCode(code);
  const isPage = entrance > 0 && ActivityConfig.Ins.getConfig(code)?.view?.name === name;
  return isPage ? [ActEntranceView.name, { entrance, code, viewParams: data }] : [name, data];
}

/** The screen that was opened for each view, by the view's name. */
const openedScreens = new Map<string, string>();

/** Views that were already open when they were asked for, such as the main screens. `close` leaves them open. */
const alreadyOpen = new Set<string>();

/** Every screen of the game by its name, opened with its sample data. */
export const screens = {
  names: () => allViewRefs().map(({ name }) => name),
  async open(name: string): Promise<boolean> {
    if (!findViewRef(name)) {
      console.error(`There is no screen "${name}"`);
      return false;
    }
    if (UIMgr.Ins.isOpen(name)) {
      alreadyOpen.add(name);
      return true;
    }
    samples ??= loadSamples();
    const sample = (await samples).find(({ ref }) => ref.name === name);
    const [screen, data] = placeOf(name, sample?.data());
    openedScreens.set(name, screen);
    const coming = waitForScreen(screen);
    UIMgr.Ins.open(screen, sample?.layer ?? UILayerType.View, data);
    const came = await coming;
    // Screens that close by themselves stay open, so that the developer has time to look at them.
    const view = UIMgr.Ins.getView(name);
    if (view?.stays) view.stays = Number.POSITIVE_INFINITY;
    return came;
  },
  close(name: string): void {
    if (alreadyOpen.delete(name)) return;
    const screen = openedScreens.get(name) ?? name;
    const isMain = UIMgr.Ins.getLayerOf(screen) === UILayerType.FullScreen;
    UIMgr.Ins.close(screen, false);
    // The main screen had replaced the adventure, which comes back now.
    if (isMain) CommonModule.Ins.switchMainState(Feature.Risk, true);
  },
};
