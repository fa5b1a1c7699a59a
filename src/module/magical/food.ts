import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as rules from '#rules/growth/magicals';

type Magical = Magical_GameDef_S2C;

/** Whether a hero wears the artifact, also in a numbered team. It can't be spent then. */
export const isNeeded = ({ uuid, heroUuid }: Magical): boolean =>
  Boolean(heroUuid) || BattleFormationModule.Ins.isTeamPiece(uuid);

/** Whether `food` can be fed to an artifact of this code. */
export const canFeed = (code: number, food: Magical): boolean => rules.canFeed(code, food) && !isNeeded(food);

export const canRaiseStar = (code: number, food: Magical): boolean =>
  rules.canRaiseStar(code, food) && !isNeeded(food);
