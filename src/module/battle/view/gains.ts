import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import type { BattleVo } from '../vos/BattleVo';

const keyOf = ({ type, code }: EntityRecord) => `${type}_${code}`;

/** Splits a battle's rewards into the regular ones and those that are paid only once. */
export function gainsOf({ clientReward, extRewards }: BattleVo): {
  usual: EntityRecord[];
  extra: EntityRecord[];
} {
  const allRewards = EntityDataParser.Ins.getRewardFromSClientReward(clientReward)?.rewardList.entites ?? [];
  const extra = [...(extRewards?.rewards ?? [])];
  const added = new Map(extra.map((entry) => [keyOf(entry), entry.num]));
  const usual = [...allRewards].flatMap(({ entity }): EntityRecord[] => {
    const part = added.get(keyOf(entity));
    if (!part) return [entity];
    const num = (entity.num ?? 0) - part;
    return num > 0 ? [{ type: entity.type, code: entity.code, num }] : [];
  });
  return { usual, extra };
}
