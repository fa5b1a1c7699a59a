import { CoverWindow } from '#engine/layout/CoverWindow';
import { link, type NodeSpec, use } from '#engine/prefab/build';
import { CameraController } from '#framework/battle/effect/CameraController';
import { EffectManager } from '#framework/battle/effect/EffectManager';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BattleAI } from '#module/battle/ai/BattleAI';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleMain } from '#module/battle/BattleMain';
import { BattleHUD } from '#module/battle/show/BattleHUD';
import { BattleDamageJump } from '#module/battle/show/widget/BattleDamageJump';
import { BattleMsgJump } from '#module/battle/show/widget/BattleMsgJump';
import { group, picture } from '../kit';
import heroPerfab from './prefabs/battle_entity_model';
import summonerPerfab from './prefabs/battle_summoner_model';
import torchPerfab from './prefabs/battle_torch_model';

/** Distance from the screen's centre down to the field's, which keeps fighters clear of the buttons beside them. */
const FIELD_OFFSET = 115;
/** Distance from the field's centre down to the path in the scene's picture. */
const PATH_OFFSET = 40;

/** The node in which a screen shows a battle: as large as the window, moved down by the field's offset. */
export const battleSlot = (): NodeSpec =>
  group('battle_layer', { top: FIELD_OFFSET, bottom: -FIELD_OFFSET, left: 0, right: 0 });

/** Parts around the field. Their places count from the window's edges. */
export const around = (name: string, children: NodeSpec['children']): NodeSpec =>
  group(name, { top: -FIELD_OFFSET, bottom: FIELD_OFFSET, left: 0, right: 0 }, children);

/** The scene's picture, which covers any window. While it scrolls, a second one beside it shows. */
const ground = (scene: string): NodeSpec => {
  const [width, height] = [1600, 2000];
  const next = { top: 0, bottom: 0, left: '100%', right: '-100%', active: false } as const;
  return picture('img_bg_1', scene, {
    size: [width, height],
    parts: [use(CoverWindow, { width, height, y: FIELD_OFFSET - PATH_OFFSET })],
    children: [picture('img_bg_2', scene, next)],
  });
};

/**
 * The scene and the fighters, in layers from below: scene, light on the ground, figures, effects, bars, words, numbers,
 * banners. The camera shakes all of them. `lying`: nodes on the ground, below the figures.
 */
export function battleField(scene: string, lying: NodeSpec['children'] = []): NodeSpec {
  const battle_bg = group('battle_bg', {}, [ground(scene)]);
  const objsLayerBottom = group('objsLayerBottom', {});
  const objsLayer = group('objsLayer', {});
  const effectLayer = group('effectLayer', {});
  const objUILayer = group('objUILayer', {});
  const msgLayer = group('msgLayer', {});
  const hud = group(
    'battle_hud',
    {
      parts: [
        use(BattleHUD, {
          battle_bg: link(battle_bg),
          objsLayerBottom: link(objsLayerBottom),
          objsLayer: link(objsLayer),
          effectLayer: link(effectLayer),
          objUILayer: link(objUILayer),
          msgLayer: link(msgLayer),
          heroPerfab,
          torchPerfab,
          summonerPerfab,
        }),
        use(EffectManager, {
          bottomLayer: link(objsLayerBottom),
          topLayer: link(effectLayer),
          msgLayer: link(msgLayer),
        }),
      ],
    },
    [
      battle_bg,
      objsLayerBottom,
      ...lying,
      objsLayer,
      effectLayer,
      objUILayer,
      group('words', { parts: [use(BattleMsgJump)] }),
      group('numbers', { parts: [use(BattleDamageJump)] }),
      msgLayer,
    ],
  );
  const camera = group('camera', { parts: [use(CameraController)] }, [hud]);
  const main: NodeSpec = group('battle_main', {
    center: [0, 0],
    parts: [
      use(BattleBlackboard, { hudNode: link('battle_hud'), camera: link('camera', CameraController) }),
      use(BehaviorTree, { blackboardNode: link('battle_main') }),
      use(BattleAI),
      use(BattleMain, {
        behaviorTree: link('battle_main', BehaviorTree),
        blackboard: link('battle_main', BattleBlackboard),
        battleAI: link('battle_main', BattleAI),
      }),
    ],
  });
  return { ...main, children: [camera] };
}
