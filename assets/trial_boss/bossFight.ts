import type { SceneName } from '#assets/standin/scenes';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { BattleDamageBoard } from '#module/battle/show/widget/BattleDamageBoard';
import { BattleTrialBossInfo } from '#module/battle/show/widget/BattleTrialBossInfo';
import { TrailBossBattleDamageBoard } from '#module/battle/show/widget/TrailBossBattleDamageBoard';
import { fightView, roundLabel } from '../battle/fightView';
import { caption, group, picture, skin } from '../kit';

/** Left edge and width of the bar, which has a chest at the end of each third. */
const [BAR_LEFT, BAR_WIDTH] = [-176, 450];
const CHEST_SIDE = 50;

const glow = picture('bossGlow', 'kit/glow', { size: [420, 420], color: '#ff4f3d' });
const damageLabel = caption('damageLabel', '', {
  x: BAR_LEFT,
  y: 42,
  size: [320, 56],
  align: 'left',
  fontSize: 44,
  color: '#ffe14d',
  outline: 4,
});
const bar = skin('stepBar', 'bar_gold', { size: [BAR_WIDTH, 24], anchor: [0, 0.5], x: BAR_LEFT, y: -8 });

const boss = group(
  'boss',
  { x: -250, size: [116, 150], parts: [use(BattleTrialBossInfo, { glow: link(glow) })] },
  [
    skin('bossCell', 'cell_6', { size: [104, 104], y: 14 }),
    picture('bossHead', '', { size: [84, 84], y: 16 }),
    skin('rageTag', 'tag_6', {
      size: [116, 38],
      y: -52,
      active: false,
      children: [caption('rage', '', { size: [104, 34], fontSize: 24 })],
    }),
  ],
);

const chest = (number: number): NodeSpec[] => {
  const x = BAR_LEFT + (BAR_WIDTH * number) / 3;
  return [
    picture(`chest_${number}`, 'thing/chest', {
      x: x - CHEST_SIDE / 2,
      y: -6,
      size: [CHEST_SIDE, CHEST_SIDE],
    }),
    caption(`step_${number}`, '', { x: x - CHEST_SIDE / 2, y: -54, size: [130, 30], fontSize: 22 }),
  ];
};

/** The screen of a fight against a boss that can't be defeated: the damage that it takes counts. */
export const bossFight = (name: string, scene: SceneName): NodeSpec =>
  fightView(name, { scene: `scene/${scene}`, lying: [glow], hits: 230 }, [
    group('bossCard', { top: 24, center: [0, undefined], size: [640, 168] }, [
      skin('bossCardBack', 'card_dark', { size: [640, 168] }),
      boss,
      group('damage', { parts: [use(BattleDamageBoard, { damageLabel: link(damageLabel, Label) })] }, [
        damageLabel,
      ]),
      roundLabel({ x: 291, y: 46, size: [130, 34], fontSize: 24, align: 'right' }),
      group('steps', { parts: [use(TrailBossBattleDamageBoard, { bar: link(bar), barWidth: BAR_WIDTH })] }, [
        skin('stepBack', 'bar_back', { size: [BAR_WIDTH + 6, 28], anchor: [0, 0.5], x: BAR_LEFT - 3, y: -8 }),
        bar,
        ...[1, 2, 3].flatMap(chest),
      ]),
    ]),
  ]);
