import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { hallGuests } from '#module/guild/hallGuests';
import { rankSources } from '#module/rank/rankSources';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildWarModule } from './GuildWarModule';

const isOpen = () => UnlockMgr.Ins.checkPass(Feature.GuildWar).allow;

hallGuests.war = {
  isJoined: () => GuildWarModule.Ins.isAtWar,
  ask: () => GuildWarModule.Ins.ask(),
  canEnroll: () => isOpen() && GuildWarModule.Ins.canEnroll,
};
rankSources.guildWarType = () => GuildWarModule.Ins.zoneInfo.warType;
