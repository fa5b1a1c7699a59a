import { PlayerModule } from './PlayerModule';

/** Whether this is the id of the signed-in player. 0 is nobody's id. */
export const isMe = (playerId: number | undefined): boolean =>
  Boolean(playerId) && playerId === PlayerModule.Ins.playerInfo?.playerId;
