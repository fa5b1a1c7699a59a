import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as rules from '#rules/growth/magicals';

type Magical = Magical_GameDef_S2C;

/** Somebody has it, if only in a numbered team: nothing else can be made of it. */
export const isNeeded = ({ uuid, heroUuid }: Magical): boolean =>
  Boolean(heroUuid) || BattleFormationModule.Ins.isTeamPiece(uuid);

/** Whether an artifact of a code can be fed with it. */
export const canFeed = (code: number, food: Magical): boolean => rules.canFeed(code, food) && !isNeeded(food);

export const canRaiseStar = (code: number, food: Magical): boolean =>
  rules.canRaiseStar(code, food) && !isNeeded(food);
