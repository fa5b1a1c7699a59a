import { PlayerModule } from './PlayerModule';

/** Whether this is the id of the signed-in player. The id 0 stands for no player. */
export const isMe = (playerId: number | undefined): boolean =>
  Boolean(playerId) && playerId === PlayerModule.Ins.playerInfo?.playerId;
