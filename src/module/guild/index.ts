import './views';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { chatTies } from '#module/chat/chatTies';
import { addGuideWords } from '#module/guide/GuideConditions';
import { reformNeeds } from '#module/magical/reformNeeds';
import { addMainButton, BTN_ID, BUTTON_TYPE } from '#module/main/MainBtnConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { playerTies } from '#module/player/playerTies';
import { unlockFacts } from '#module/player/unlockRules';
import { Feature } from '#proxy/proto/CommonProto';
import { GuildOperationType } from '#proxy/proto/GuildProto';
import { i18n } from '#runtime/i18n';
import { GuildModule } from './GuildModule';
import { guildRequests } from './guildRequests';
import { hallGuests } from './hallGuests';

addMainButton(BTN_ID.Guild, {
  label: '联盟',
  icon: 'hangup/ui/common_icon_gonghui',
  buttonType: BUTTON_TYPE.LEFT_BOTTOM,
  noticeType: NoticeType.GuildMain,
  unlockModule: Feature.Guild,
  isOpenFunc: () => true,
  clickFunc: () => UIMgr.Ins.open(GuildModule.Ins.homeView, UILayerType.View),
  tipFunc: () => (hallGuests.war.canEnroll() ? i18n('可报名') : undefined),
});

const offeredGuild = (guildId: number) => GuildModule.Ins.guildInfo.find(({ id }) => id === guildId);

playerTies.guild = {
  name: () => (GuildModule.Ins.isJoinGuild() ? GuildModule.Ins.playerGuildDetail?.guild?.name : undefined),
  hasMember: (playerId) => GuildModule.Ins.getMemberByPlayerId(playerId) !== undefined,
};
chatTies.guild = {
  isMember: () => GuildModule.Ins.isJoinGuild(),
  hasApplied: (id) => GuildModule.Ins.isApplied(id),
  lookFor(id, callback) {
    if (offeredGuild(id)) callback(true);
    // The guild may have been founded since the list was loaded.
    else GuildModule.Ins.renewGuilds(() => callback(offeredGuild(id) !== undefined));
  },
  apply(id) {
    const guild = offeredGuild(id);
    if (guild) guildRequests.operate(GuildOperationType.Join, guild, undefined, true);
  },
};
unlockFacts.guildLevel = () =>
  GuildModule.Ins.isJoinGuild() ? (GuildModule.Ins.playerGuildDetail?.guild?.level ?? 0) : 0;
reformNeeds.isInGuild = () => GuildModule.Ins.isJoinGuild();
addGuideWords({ hasGuild: () => GuildModule.Ins.isJoinGuild() });
