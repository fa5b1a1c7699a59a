import { HeroFormationChangePosItemComp } from '#component/hero/HeroFormationChangePosItemComp';
import { AgentMgr } from '#core/agent/AgentMgr';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { escapeRichText } from '#engine/text/escapeRichText';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { findViewRef } from '#framework/view/viewRef';
import { BattleModule } from '#module/battle/BattleModule';
import { CommonModule } from '#module/common/CommonModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { isMe } from '../isMe';
import { MasterCard } from '../items/MasterCard';
import { PlayerHeader } from '../items/PlayerHeader';
import { PlayerModule, PlayerModuleEventType } from '../PlayerModule';
import { playerTies } from '../playerTies';

type Card = PublicPlayerInfo_PlayerInfo_S2C;

export interface OtherPlayerData {
  playerId: number;
  /** The player can't be caught as a pet from this card, and the reason that is shown. */
  blockArrest?: boolean;
  blockArrestTips?: string;
}

/** Seconds for which a player's data is reused. */
const CARD_LIFETIME = 60;
const HERO_VIEW = 'CommonHeroInfoDetailView';
const picture = (name: string) => ResPathUtils.getCommonTexturePath(`entry_icon/${name}`);

/** Another player's card, with buttons to chat, fight or become friends, for example. */
export class OtherPlayerInfoPanel extends BasePanel<OtherPlayerData> {
  override skinName = 'player/prefabs/otherPlayerInfoPanel';
  private readonly ui = this.parts({
    playerHeader: PlayerHeader,
    formation: HeroFormationChangePosItemComp,
    pos1: Node,
    pos2: Node,
    pos3: Node,
    pos4: Node,
    pos5: Node,
    masterCard: MasterCard,
    btn_chat: CommonButtonComponent,
    btn_friend: CommonButtonComponent,
    img_btn_friend: GameSprite,
    btn_black: CommonButtonComponent,
    img_btn_black: GameSprite,
    btn_fight: CommonButtonComponent,
  });
  private params: OtherPlayerData = { playerId: 0 };
  /** Undefined until it is loaded. */
  private card: Card | undefined;
  private isListening = false;

  get playerId(): number {
    return this.params.playerId;
  }

  override initRunData(data: OtherPlayerData): void {
    if (data.playerId !== this.params.playerId) this.clear();
    this.params = data;
    this.drawTies();
  }

  /** A tap on the master's picture shows the master in this panel, which is listening by then. */
  override updateView(): void {
    if (this.isListening) this.updateByPlayerId(this.params.playerId);
  }

  override addEvents(): void {
    const { ui } = this;
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onPublicPlayerInfoR, (card) => {
      if (PlayerModule.Ins.isCardOf(card, this.params.playerId)) this.updateBase(card);
    });
    this.hear(PlayerModule.Ins, PlayerModuleEventType.TiesUpdate, this.drawTies);
    for (const [button, act] of [
      [ui.btn_chat, this.onChat],
      [ui.btn_friend, this.onFriend],
      [ui.btn_black, this.onBlack],
      [ui.btn_fight, this.onFight],
    ] as const) {
      this.onTap(button, () => {
        if (this.card) act.call(this, this.card);
        else PopMgr.Ins.show(i18n('尚未获取信息，请稍后再试'));
      });
    }
    const { pos1, pos2, pos3, pos4, pos5 } = ui;
    for (const [i, place] of [pos1, pos2, pos3, pos4, pos5].entries()) {
      this.hear(place, TouchType.TOUCH_END, () => this.openHero(i + 1));
    }
    ui.masterCard.mayConquer = (master) => !isMe(master);
    ui.masterCard.onConquer = () => this.onConquer();
    this.isListening = true;
    this.updateView();
  }

  override removeEvents(): void {
    this.isListening = false;
  }

  /** Loads a player's data. If it is in the cache, it is shown at once. */
  updateByPlayerId(playerId: number): void {
    PlayerModule.Ins.getPublicPlayerData(playerId, 0, CARD_LIFETIME);
    this.ui.masterCard.ask(playerId);
  }

  /** Shows a player. Simulated players exist on every server, so theirs is the current one. */
  updateBase(card: Card): void {
    const { baseInfo, heroList } = card;
    if (!baseInfo) return;
    this.card = card;
    const isRobot = PlayerModule.Ins.isRobot(baseInfo.playerId);
    const isMate = isRobot && playerTies.guild?.hasMember(baseInfo.playerId);
    this.ui.playerHeader.setData({
      head: { baseInfo },
      guild: isMate ? playerTies.guild?.name() : baseInfo.guild?.name,
      stage: baseInfo.riskLayer,
      server: isRobot ? AgentMgr.Ins.serverName : baseInfo.serverName,
    });
    const heroes = new Map(Array.from(heroList, (hero) => [hero.uuid, hero]));
    this.ui.formation.setData({
      uuid2PosMap: Object.fromEntries([...heroes].map(([uuid, { pos }]) => [uuid, pos])),
      getHeroInfoFunc: (uuid) => heroes.get(uuid),
    });
    this.drawTies();
  }

  /** Removes the previous player until the new one's data has arrived. */
  private clear(): void {
    this.card = undefined;
    this.ui.playerHeader.clear();
    this.ui.formation.setData({ uuid2PosMap: {}, getHeroInfoFunc: () => undefined });
  }

  private drawTies(): void {
    const { ui, params } = this;
    const isUnlocked = (feature: Feature) => UnlockMgr.Ins.checkPass(feature).allow;
    // While friends are locked, the client doesn't know who is one.
    const friends = isUnlocked(Feature.Friend) ? playerTies.friends : undefined;
    const mail = isUnlocked(Feature.PersonalMail) ? playerTies.mail : undefined;
    const isFriend = friends?.has(params.playerId);
    const isBlocked = mail?.isBlocked(params.playerId);
    ui.btn_chat.node.active = mail !== undefined;
    ui.btn_black.node.active = mail !== undefined;
    ui.btn_friend.node.active = friends !== undefined;
    ui.btn_friend.string = i18n(isFriend ? '删好友' : '加好友');
    ui.img_btn_friend.source = picture(isFriend ? 'common_btn_shanhaoyou' : 'common_btn_jiahaoyou');
    ui.btn_black.string = i18n(isBlocked ? '解除' : '拉黑');
    ui.img_btn_black.source = picture('common_btn_lahei');
  }

  private onChat({ baseInfo }: Card): void {
    if (!baseInfo) return;
    if (playerTies.mail?.isBlocked(baseInfo.playerId)) PopMgr.Ins.show(i18n('对方在你的黑名单中'));
    else playerTies.mail?.write(baseInfo);
  }

  private onFriend({ baseInfo }: Card): void {
    const { friends } = playerTies;
    if (!baseInfo || !friends) return;
    const { playerId, name } = baseInfo;
    if (!friends.has(playerId)) {
      friends.add(playerId);
      return;
    }
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('确定删除好友${0}?', escapeRichText(shownName(name))),
      onConfirm: () => friends.remove(playerId),
    });
  }

  private onBlack(): void {
    const { mail } = playerTies;
    if (!mail) return;
    const { playerId } = this.params;
    if (mail.isBlocked(playerId)) mail.unblock(playerId);
    else mail.block(playerId);
  }

  private onFight(): void {
    BattleModule.Ins.challengePlayer(this.params.playerId);
    this.close();
  }

  private onConquer(): void {
    const { playerId, blockArrest, blockArrestTips } = this.params;
    const { pets } = playerTies;
    if (blockArrest) {
      PopMgr.Ins.show(blockArrestTips || i18n('无法抓捕宠物'));
    } else if (pets && this.card && pets.isOpen(this.card)) {
      if (pets.master() === playerId) pets.rebel();
      else pets.challenge(playerId);
      this.close();
    } else PopMgr.Ins.show(i18n('对方尚未解锁宠物功能'));
  }

  private openHero(pos: number): void {
    const isThere = Array.from(this.card?.heroList ?? []).some((hero) => hero.pos === pos);
    if (!isThere || !findViewRef(HERO_VIEW)) return;
    UIMgr.Ins.open(HERO_VIEW, UILayerType.View, { playerId: this.params.playerId, moduleId: 0, pos });
  }
}
