import { link, type NodeSpec, use } from '#engine/prefab/build';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BattleHitCountBoard } from '#module/battle/show/widget/BattleHitCountBoard';
import { BattleWidget1 } from '#module/battle/show/widget/BattleWidget1';
import { button, caption, cover, group, iconButton, picture, skin, stepsAside } from '../kit';
import type { TextOptions } from '../kit/text';
import { around, battleField } from './field';
import { hitCount } from './hitCount';

/** The label for the current round, which every battle's screen needs. */
export const roundLabel = (place: TextOptions = {}): NodeSpec =>
  caption('RuondLabel', '', { fontSize: 26, size: [200, 34], ...place });

/** The label for the current round on a plate of its own. `top`: distance from the window's upper edge. */
export const roundPill = (top: number): NodeSpec =>
  group('rounds', { top, center: [0, undefined], size: [220, 40] }, [
    skin('roundPill', 'pill', { size: [200, 40] }),
    roundLabel(),
  ]);

interface FightOptions {
  readonly scene: string;
  /** Nodes on the ground, below the figures. */
  readonly lying?: NodeSpec['children'];
  /** Distance from the window's upper edge to the counter of hits. */
  readonly hits?: number;
  /** Adds a button with which the player changes the team for the next fight. */
  readonly hasTeam?: boolean;
}

/** The screen of a battle: the field, `head` above it with the round, and buttons to leave, to speed up and to skip. */
export function fightView(name: string, options: FightOptions, head: readonly NodeSpec[]): NodeSpec {
  const { scene, lying, hits = 200, hasTeam = false } = options;
  const count = hitCount(hits);
  const Sprite_speed = picture('Sprite_speed', '', { y: 1 });
  const round = use(BattleWidget1, {
    RuondLabel: link('RuondLabel', Label),
    Sprite_speed: link(Sprite_speed, GameSprite),
  });
  const team = button('btn_formation', '布 阵', { kind: 'blue', small: true, x: -82 });
  return cover(name, [
    battleField(scene, lying),
    around('head', [
      ...head,
      group(
        'hits',
        {
          ...count.place,
          parts: [
            use(BattleHitCountBoard, { hit_label: link(count.label, Label), hit_node: link(count.node) }),
          ],
        },
        [count.node],
      ),
      stepsAside(
        group('buttons', { bottom: 40, center: [0, undefined], size: [680, 84], parts: [round] }, [
          button('btn_exit', '离 开', { kind: 'coral', small: true, x: -250 }),
          ...(hasTeam ? [team] : []),
          iconButton('btn_speed', 'kit/round', { x: 130, children: [Sprite_speed] }),
          button('btn_skip', '跳 过', { kind: 'blue', small: true, x: 255 }),
        ]),
      ),
    ]),
  ]);
}
