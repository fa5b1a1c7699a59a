import { GradientBackground } from '#engine/effects/GradientBackground';
import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { use } from '#engine/prefab/build';
import { ViewStackComponent } from '#framework/view/ViewStackComponent';
import { EntranceArrow } from '#module/activity/component/EntranceArrow';
import {
  closeButton,
  cover,
  fill,
  group,
  helpButton,
  list,
  picture,
  resourceBar,
  screen,
  skin,
  tabs,
} from '../../component';
import { entranceTab, siblingTab } from '../../component/entranceTab';

/** The whole window, also beside the screen of a phone. */
const wide = fill([0, -1640, 0, -1640]);

export default screen(
  'ActEntranceView',
  [
    cover('ground', [
      skin('img_bg1', 'veil', { ...wide, color: '#f7dba8' }),
      // These colours are meant for real art. At full strength they would look muddy on the cream ground.
      { ...group('img_bg2', { ...wide, parts: [use(GradientBackground)] }), opacity: 64 },
    ]),
  ],
  [
    skin('contentPanel', 'panel', { size: [672, 1036], top: 220, bottom: 24, center: [0, undefined] }),
    group('gp_content', {
      size: [672, 1036],
      top: 220,
      bottom: 24,
      center: [0, undefined],
      parts: [use(ViewStackComponent)],
    }),
    group('gp_top', { size: [720, 216], top: 0, center: [0, undefined] }, [
      list('list_topItems', {
        size: [672, 124],
        top: 94,
        center: [0, undefined],
        cell: entranceTab(),
        horizontal: true,
        gap: 0,
        padding: [0, 4, 0, 4],
      }),
      group(
        'redPoint_scroll',
        { size: [40, 60], top: 118, right: -2, active: false, parts: [use(EntranceArrow)] },
        [
          picture('arrow', 'kit/arrow_right', { size: [26, 38] }),
          picture('arrowDot', 'kit/dot', { x: 2, y: 22, active: false }),
        ],
      ),
      skin('block_List', 'veil', {
        size: [672, 124],
        top: 94,
        center: [0, undefined],
        opacity: 1,
        active: false,
        parts: [use(BlockInputEvents)],
      }),
      resourceBar('resourceBar', {
        top: 32,
        center: [0, undefined],
        size: [540, 50],
        scale: 0.92,
        justify: 'center',
      }),
    ]),
    tabs('tabBar_actview', { size: [300, 52], top: 341, right: 0, gap: -6 }, siblingTab()),
    helpButton('btn_help', { top: 18, left: 20 }),
    group('blockNode', { ...fill(), active: false, parts: [use(BlockInputEvents)] }),
    // Above `blockNode`, so the player can always close the window.
    closeButton('btn_close', { top: 16, right: 16 }),
  ],
);
