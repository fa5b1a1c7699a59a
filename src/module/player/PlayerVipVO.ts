import { type PlayerVip_PlayerInfo_S2C, RechargeInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { LogMgr } from '#runtime/LogMgr';
import { readJson } from '#runtime/readJson';

/** The player's VIP level and payments. */
export class PlayerVipVO {
  vipLevel = 0;
  exp = 0;
  /** By VIP level: whether its gift was taken. */
  vipGiftGot: Partial<Record<number, boolean>> = {};
  rechargeInfo = new RechargeInfo_PlayerInfo_S2C();

  update({ vipLevel, exp, vipGiftGot, rechargeInfo }: PlayerVip_PlayerInfo_S2C): void {
    this.vipLevel = vipLevel;
    this.exp = exp;
    this.vipGiftGot = readLevels(vipGiftGot);
    this.rechargeInfo = rechargeInfo ?? new RechargeInfo_PlayerInfo_S2C();
  }

  clear(): void {
    Object.assign(this, new PlayerVipVO());
  }
}

/** Reads a JSON list of levels. */
function readLevels(text: string): Partial<Record<number, boolean>> {
  try {
    return Object.fromEntries(readJson<number[]>(text).map((level) => [level, true]));
  } catch (error) {
    LogMgr.logWarning('The list of taken VIP gifts is damaged', error);
    return {};
  }
}
