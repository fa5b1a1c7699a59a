import { link, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { StepsAside } from '#framework/view/widget/StepsAside';
import { BattleHitCountBoard } from '#module/battle/show/widget/BattleHitCountBoard';
import { BattleRewardAnimationWidget } from '#module/battle/show/widget/BattleRewardAnimationWidget';
import { BattleSumHPLine } from '#module/battle/show/widget/BattleSumHPLine';
import { BattleTouchInput } from '#module/battle/show/widget/BattleTouchInput';
import { caption, cover, group, picture, skin } from '../../../kit';
import { around, battleField } from '../../field';
import { hitCount } from '../../hitCount';

/** Height of the boss's part, in whose middle the life bar stands. It keeps the bar below the name of the stage. */
const BOSS_HEIGHT = 158;
const BAR_WIDTH = 340;
/** The counter of hits stands clear of the news line about the canyon. */
const count = hitCount(339);
const drops = group('drops', {});
/** Hears taps on the field. Lies below the figures, so that the torch can be tapped. */
const touch = group('touch', { size: [720, 800], parts: [use(BattleTouchInput)] });

const bar = (name: string, color: string) =>
  skin(name, 'fight_bar', { color, size: [BAR_WIDTH, 17], anchor: [0, 0.5], x: -BAR_WIDTH / 2, y: 0 });
const hpline2 = bar('hpline2', '#fff1d6');
const hpline = bar('hpline', '#ff7d6e');
const icon = picture('icon', '', { x: -184, size: [64, 64] });
const boos_name = caption('boos_name', '', { x: -148, size: [140, 30], fontSize: 22, align: 'left' });
const lb_leftRound = caption('lb_leftRound', '', {
  x: 158,
  size: [160, 30],
  fontSize: 20,
  align: 'right',
});
const lb_hp = caption('lb_hp', '', { fontSize: 18 });
const lb_rate = caption('lb_rate', '', { size: [70, 28], fontSize: 20 });

/**
 * The adventure's endless battle: no buttons, coins on the ground, and taps that help in the fight. In later chapters
 * its screen changes the scene.
 */
export default cover('battle_pve_view', [
  battleField('scene/meadow', [touch, drops]),
  group('rewards', {
    parts: [use(BattleRewardAnimationWidget, { layer: link('drops') })],
  }),
  around('head', [
    group(
      'boss',
      {
        top: 205,
        center: [0, undefined],
        size: [BAR_WIDTH + 70, BOSS_HEIGHT],
        parts: [
          use(BattleSumHPLine, {
            boos_name: link(boos_name, Label),
            icon: link(icon, GameSprite),
            hpline: link(hpline),
            hpline2: link(hpline2),
            lb_leftRound: link(lb_leftRound, Label),
            lb_hp: link(lb_hp, Label),
            lb_rate: link(lb_rate, Label),
            hpWidth: BAR_WIDTH,
          }),
          use(StepsAside),
        ],
      },
      [
        skin('plate', 'fight_plate', { size: [BAR_WIDTH + 12, 30] }),
        hpline2,
        hpline,
        icon,
        group('titles', { size: [BAR_WIDTH, 30] }, [boos_name, lb_leftRound]),
        lb_hp,
        group('rate', { x: 222, active: false }, [skin('ratePill', 'pill', { size: [76, 30] }), lb_rate]),
      ],
    ),
    group(
      'hits',
      {
        ...count.place,
        parts: [
          use(BattleHitCountBoard, { hit_label: link(count.label, Label), hit_node: link(count.node) }),
          use(StepsAside),
        ],
      },
      [count.node],
    ),
  ]),
]);
