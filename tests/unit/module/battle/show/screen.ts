import battleView from '#assets/battle/prefabs/view/battle_view';
import { SkillBaseLO } from '#config/table/skills';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import { Node } from '#engine/scene/Node';
import { BattleData, type BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleMain } from '#module/battle/BattleMain';
import { BattleHUD } from '#module/battle/show/BattleHUD';
import { SkillActionType } from '#proxy/proto/battle/skills';
import { fighter, teamHead } from '#tests/gallery/battle/teams';
import { muteLog } from '../../../muteLog';

export { fighter };

/** Mutes the warnings about pictures: unit tests have none. */
export function muteMissingArt(): void {
  muteLog();
}

/** A battle's real prefab with some fighters on it, but without any art. */
export function openBattle(ids: readonly number[], prefab: NodeSpec = battleView) {
  muteMissingArt();
  if (!SkillBaseLO.get(1)) {
    SkillBaseLO.store.add(1, { id: 1, action: SkillActionType.Action } as SkillBaseLO);
  }
  const scene = new Node();
  scene.setSize(720, 1280);
  const root = buildNode(prefab);
  // Only the test controls this battle.
  root.getComponentsInChildren(BattleMain)[0].destroy();
  scene.addChild(root);
  scene.becomeRoot();
  const board = root.getComponentsInChildren(BattleBlackboard)[0];
  const tree = root.getComponentsInChildren(BehaviorTree)[0];
  const hud = root.getComponentsInChildren(BattleHUD)[0];
  const fighters = ids.map((id) => fighter(id, 'fox'));
  const data = Object.assign(new BattleData(), { uuid: 'x', round: 1, maxRound: 15 });
  board.setData(data, [teamHead(1, 'A', ''), teamHead(2, 'B', '')], fighters);
  return { scene, root, board, tree, hud, fighters };
}

/** The result of a skill on its target. */
export function result(target: BattleEntityData, more: object = {}, effectId = 1): BattleResVo {
  const { entityId, life, anger, shield } = target;
  const base = { entityId, life, anger, shield, value: 0, status: 0 };
  const buffs = { buffAdd: [], buffRemove: [], buffAccount: [] };
  return new BattleResVo({ ...base, ...buffs, ...more, sourceId: 1101, skillId: 1, effectId, idxID: 1 }, 'x');
}
