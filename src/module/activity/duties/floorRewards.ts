import { i18n } from '#framework/runtime/i18n';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { EActivityType_Activity_Enum as Activity } from '#proxy/proto/ActivityProto';
import { any, gifts, list, row, whole } from '#rules/activities/reading';
import { ActivityModule } from '../ActivityModule';

/** A row of the ranking's page of rewards. */
export interface FloorReward {
  readonly targetDesc: string;
  readonly rewards: readonly EntityRecord[];
  readonly additionData: { readonly id: number };
  readonly isReceive: boolean;
}

const config = row(any, list(row(any, list(row(whole /* floor */, any, any, gifts)))));

/** What each floor of the challenge at the lantern festival brings, from the lowest up. */
export function floorRewards(): FloorReward[] {
  const part = ActivityModule.Ins.read(Activity.LanternExtremeBattle, { config, data: any });
  const [, floors = []] = part?.config[1][0] ?? [];
  return floors
    .map(([id, , , things]) => ({
      targetDesc: i18n('第${0}层', id),
      rewards: things.map(([type, code, num]) => ({ code, type, num })),
      additionData: { id },
      isReceive: false,
    }))
    .sort((a, b) => a.additionData.id - b.additionData.id);
}
