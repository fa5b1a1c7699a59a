import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ItemDetailView } from '#module/common/views';
import { isMe } from '#module/player/isMe';
import { OtherPlayerInfoPanel, PlayerInfoPanel } from '#module/player/views';
import { ChatJump } from '#proxy/proto/ChatProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { chatTies } from './chatTies';
import { ChatMainPanel, ChatView } from './views';

/**
 * Follows a link of a message: the kind of jump, then an id and its entity type, or a target and its feature. Returns
 * false if nothing stands behind the link, as behind the names of heroes.
 */
export function followLink([jump, ...target]: readonly unknown[]): boolean {
  const [first, second] = target.map(Number);
  if (jump === ChatJump.ShowInfo) return showInfo(first, second);
  if (jump !== ChatJump.JumpModule) return false;
  jumpModule(first, second);
  return true;
}

function showInfo(id: number, type: EntityType): boolean {
  switch (type) {
    case EntityType.EEntityTypePlayer:
      showPlayerDetail(id);
      return true;
    case EntityType.EEntityTypeGuild:
      PopMgr.Ins.show(i18n('公会详情'));
      return true;
    case EntityType.EEntityTypeMoney:
    case EntityType.EEntityTypeItem:
      JumpMgr.Ins.jumpTo(ItemDetailView, { data: EntityDataLoader.Ins.getDataLoader({ type, code: id }) });
      return true;
    default:
      return false;
  }
}

function showPlayerDetail(playerId: number): void {
  if (!playerId) return;
  if (isMe(playerId)) JumpMgr.Ins.jumpTo(PlayerInfoPanel);
  else JumpMgr.Ins.jumpTo(OtherPlayerInfoPanel, { playerId });
}

function jumpModule(target: number, feature: Feature): void {
  const requiredFeature = feature === Feature.GuildHall ? Feature.Guild : feature;
  if (!UnlockMgr.Ins.checkPass(requiredFeature, true).allow) return;
  if (feature === Feature.GuildHall) joinGuild(target);
  // These features can't be opened from a link.
  else if (feature !== Feature.TeamExpedition && feature !== Feature.Mimesis) {
    JumpMgr.Ins.jumpTo(feature);
    // The chat would cover the opened screen.
    for (const view of [ChatView, ChatMainPanel]) UIMgr.Ins.close(view, false);
  }
}

function joinGuild(guildId: number): void {
  const { guild } = chatTies;
  if (guild.isMember()) PopMgr.Ins.show(i18n('您已经加入联盟'));
  else if (guild.hasApplied(guildId)) PopMgr.Ins.show(i18n('已经申请加入该联盟'));
  else
    guild.lookFor(guildId, (isThere) => {
      if (isThere) guild.apply(guildId);
      else PopMgr.Ins.show(i18n('找不到该公会'));
    });
}
