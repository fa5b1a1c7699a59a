import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { allViewRefs } from '#framework/view/viewRef';
import { openData } from '#tests/browser/openData';

import.meta.glob('/src/module/*/views.ts', { eager: true });

/** Every screen of the game, with the sample data that it is opened with. */
export const screens = {
  names: allViewRefs().map(({ name }) => name),
  open: (name: string) => {
    const sample = openData.find(({ ref }) => ref.name === name);
    UIMgr.Ins.open(name, sample?.layer ?? UILayerType.View, sample?.data);
  },
};
