import { ModuleOpenLO } from '#config/table/guide';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { extAssetMgr } from '#extension/resources/ExtAssetMgr';
import { clock } from '#framework/runtime/Clock';
import { ModuleMgr } from '#framework/runtime/ModuleMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { allViewRefs } from '#framework/view/viewRef';
import { CommonModule } from '#module/common/CommonModule';
import { openData } from '#tests/browser/openData';
import { fillSampleTables } from './sampleTables';

import.meta.glob('/src/module/*/views.ts', { eager: true });
void extAssetMgr.init();
fillSampleTables();
UserCacheMgr.Ins.login('gallery');
ModuleMgr.Ins.init();

// As if these features had just opened.
CommonModule.Ins.getNextModuleIds = () => ModuleOpenLO.store.getValues();

const samples = openData();

/** Seconds within which a screen must come. */
const PATIENCE = 5;

/** Tells whether the screen has come, or has been there and is gone again. */
function comes(name: string): Promise<boolean> {
  return new Promise((resolve) => {
    const hear = (_: unknown, [other]: unknown[]) => {
      if (other === name) answer(true);
    };
    const answer = (came: boolean) => {
      for (const event of [UIEventType.OpenAnimationDone, UIEventType.Close]) {
        UIMgr.Ins.removeListener(event, hear);
      }
      resolve(came);
    };
    for (const event of [UIEventType.OpenAnimationDone, UIEventType.Close])
      UIMgr.Ins.addListener(event, hear);
    clock.after(PATIENCE * 1000, () => answer(false));
  });
}

/** Every screen of the game, with the sample data that it is opened with. */
export const screens = {
  names: allViewRefs().map(({ name }) => name),
  open: (name: string): Promise<boolean> => {
    const sample = samples.find(({ ref }) => ref.name === name);
    const coming = comes(name);
    UIMgr.Ins.open(name, sample?.layer ?? UILayerType.View, sample?.data);
    return coming;
  },
  close: (name: string) => UIMgr.Ins.close(name, false),
};
