import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { BattleVo } from '../vos/BattleVo';

const keyOf = ({ type, code }: EntityRecord) => `${type}_${code}`;

/** What a battle has brought: what it gives each time, and what only this time has added. */
export function gainsOf({ clientReward, extRewards }: BattleVo): {
  usual: EntityRecord[];
  extra: EntityRecord[];
} {
  const all = EntityDataParser.Ins.getRewardFromSClientReward(clientReward)?.rewardList.entites ?? [];
  const extra = [...(extRewards?.rewards ?? [])].map(({ type, code, num }) => ({ type, code, num }));
  const added = new Map(extra.map((one) => [keyOf(one), one.num]));
  const usual = [...all].flatMap(({ entity }): EntityRecord[] => {
    const part = added.get(keyOf(entity));
    if (!part) return [entity];
    const num = (entity.num ?? 0) - part;
    return num > 0 ? [{ type: entity.type, code: entity.code, num }] : [];
  });
  return { usual, extra };
}
