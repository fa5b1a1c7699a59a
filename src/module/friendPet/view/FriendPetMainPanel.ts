import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { beckon } from '#component/effect/motions';
import { avatarPicture } from '#component/player/avatarPicture';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { escapeRichText } from '#engine/text/escapeRichText';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { showDot } from '#framework/service/notice/showDot';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import type { ViewRef } from '#framework/view/viewRef';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { FriendEventType, FriendModule } from '#module/friend/FriendModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { NoticeType } from '#module/notice/NoticeType';
import { isMe } from '#module/player/isMe';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { playerRequests } from '#module/player/playerRequests';
import { OtherPlayerInfoPanel } from '#module/player/views';
import { Feature } from '#proxy/proto/CommonProto';
import type { PetInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { GetPublicPlayerMasterR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { isShortId } from '#rules/friends/shortId';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType as PetEvent } from '../FriendPetModule';
import { friendPetRequests } from '../friendPetRequests';
import type { PetPlace } from '../items/FriendPetMainViewPetItem';
import {
  FriendPetArrestPanel,
  FriendPetAskHelpPanel,
  FriendPetBroadcastRecordPanel,
  FriendPetGetWorkRewardPanel,
  FriendPetInteractPanel,
  FriendPetMailMainPanel,
  FriendPetRebalPanel,
  FriendPetRecordPanel,
  FriendPetRevengePanel,
} from '../views';
import { writePowerCost } from './PetFightPanel';

/** Height of the work scene: less while the player's master is shown above it. */
const [FREE_SCENE_HEIGHT, CAUGHT_SCENE_HEIGHT] = [488, 424];
/** Place of a dot on the round buttons beside the scene. */
const ROUND_BUTTON_DOT = { x: 30, y: 42, scale: 0.8, showNum: false };

/** Whether pets are unlocked: the friends' window shows this page earlier. */
const isOpen = (showsReason = false) => UnlockMgr.Ins.checkPass(Feature.FriendPet, showsReason).allow;
const open = (ref: ViewRef<undefined>) => UIMgr.Ins.open(ref, UILayerType.View);

/** Shows the player's pets at work, and the player's own master. A page of the friends' window, or a screen alone. */
export class FriendPetMainPanel extends BaseView {
  override skinName = 'friendPet/prefabs/friendPetMainPanel';
  private readonly ui = this.parts({
    ownPanel: Node,
    ownButtons: Node,
    helpBtn: GameButton,
    mailBtn: GameButton,
    newMailImg: Node,
    noMasterTips: Node,
    masterInfoGroup: Node,
    masterHead: GameButton,
    masterIcon: GameSprite,
    ownIcon: GameSprite,
    masterName: Label,
    masterFight: Label,
    upRewardImg: GameSprite,
    upRewardNum: Label,
    askHelpBtn: GameButton,
    rebelBtn: GameButton,
    workScene: Node,
    noPetImg: Node,
    workEffect: GameSpine,
    worker: Node,
    workerFace: GameSprite,
    topWorkInfoGroup: Node,
    curPetName: Label,
    curPetFight: Label,
    recordBtn: GameButton,
    revengeBtn: GameButton,
    newsBtn: GameButton,
    teaseBtn: GameButton,
    petList: ListView,
    petFoot: Node,
    rewardIcon: GameSprite,
    rewardNum: Label,
    releaseBtn: GameButton,
    playBtn: GameButton,
    freeFoot: Node,
    arrestBtn: ColorCostBtnComponent,
  });
  private _curIndex = 0;
  private shaking: Tween<Node> | undefined;
  private working: Tween<Node> | undefined;
  /** Yield of each player's work, by the player's id. It stays while the pets load anew, until the next answer. */
  private readonly yields = new Map<number, string>();
  /** Finished work whose reward was shown since the page was opened. */
  private readonly shownWork = new Set<string>();

  override init(_root: Node, standsAlone = true): void {
    const { ui } = this;
    ui.ownPanel.active = standsAlone;
    ui.ownButtons.active = standsAlone;
    const rewardIcon = EntityDataLoader.Ins.iconOf(FriendPetModule.Ins.workReward);
    ui.rewardIcon.source = rewardIcon;
    ui.upRewardImg.source = rewardIcon;
  }

  override updateView(): void {
    this.shownWork.clear();
    writePowerCost(this.ui.arrestBtn);
    this.drawMaster();
    this.drawPlaces();
    this.drawPet();
    this.drawMail();
    // Loads the news at once, so that their red dot is right.
    if (isOpen()) friendPetRequests.news();
  }

  override addEvents(): void {
    const { ui } = this;
    const store = FriendPetModule.Ins;
    this.onTap(ui.helpBtn, () => openRules(Feature.FriendPet));
    this.onTap(ui.mailBtn, () => open(FriendPetMailMainPanel));
    this.onTap(ui.masterHead, this.onMaster);
    this.onTap(ui.askHelpBtn, () => open(FriendPetAskHelpPanel));
    this.onTap(ui.rebelBtn, () => open(FriendPetRebalPanel));
    this.onTap(ui.recordBtn, () => open(FriendPetRecordPanel));
    this.onTap(ui.revengeBtn, () => {
      const isWanted = UIMgr.Ins.followTap(this.root);
      friendPetRequests.revengeList(({ revengeInfos }) => {
        if (isWanted()) UIMgr.Ins.open(FriendPetRevengePanel, UILayerType.View, { infos: revengeInfos });
      });
    });
    this.onTap(ui.newsBtn, () => open(FriendPetBroadcastRecordPanel));
    this.onTap(ui.teaseBtn, () => this.play(PetIdentity.Pet, store.master));
    this.onTap(ui.playBtn, () => this.play(PetIdentity.Master, this.pet));
    this.onTap(ui.releaseBtn, this.onRelease);
    this.onTap(ui.arrestBtn, this.onArrest);

    this.hear(store, PetEvent.PetListUpdate, () => {
      this.drawPlaces();
      this.drawPet();
    });
    this.hear(store, PetEvent.MasterUpdate, () => {
      this.drawMaster();
      this.drawPlaces();
    });
    this.hear(store, PetEvent.TimesInfoUpdate, this.drawPlaces);
    this.hear(store, PetEvent.PetEffectUpdate, this.drawPet);
    this.hear(store, PetEvent.PetMailListUpdate, this.drawMail);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.onGetPublicPlayerMasterInfoR, this.drawYield);
    this.hear(FriendModule.Ins, FriendEventType.POWER_INFO_UPDATE, this.drawPlaces);
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, this.drawPlaces);

    // Rewards of finished work are shown as soon as no other screen covers the page.
    this.hear(store, PetEvent.EndWorkListUpdate, this.showPay);
    this.hear(UIMgr.Ins, UIEventType.Close, this.showPay);
    this.showPay();
    showDot(this, NoticeType.FriendPetGrab, ui.revengeBtn.node, ROUND_BUTTON_DOT);
    showDot(this, NoticeType.FriendPetBroadcastReward, ui.newsBtn.node, ROUND_BUTTON_DOT);
    showDot(this, NoticeType.FriendPetArrest, ui.arrestBtn.node, { showNum: false });
  }

  override removeEvents(): void {
    this.shaking?.stop();
    this.working?.stop();
  }

  /** The chosen pet; undefined in a free place. */
  private get pet(): PetInfo_FriendPet_S2C | undefined {
    return FriendPetModule.Ins.petInfos[this._curIndex];
  }

  // --- the player's own master ---

  private drawMaster(): void {
    const { ui } = this;
    const card = FriendPetModule.Ins.master?.baseInfo;
    const player = PlayerModule.Ins.playerInfo;
    ui.masterInfoGroup.active = card !== undefined;
    ui.noMasterTips.active = !card;
    ui.teaseBtn.node.active = card !== undefined;
    ui.workScene.height = card ? CAUGHT_SCENE_HEIGHT : FREE_SCENE_HEIGHT;
    if (!card || !player) return;
    ui.masterIcon.source = avatarPicture(card.avatar);
    ui.ownIcon.source = avatarPicture(player.avatar);
    ui.masterName.string = shownName(card.name);
    ui.masterFight.string = i18n('战力:${0}', NumberFormatUtils.formatNumStyle1(card.fightCap));
    ui.upRewardNum.string = this.yields.get(player.playerId) ?? '0';
    this.askYield(player.playerId);
  }

  private onMaster(): void {
    const playerId = FriendPetModule.Ins.master?.baseInfo?.playerId;
    if (playerId) JumpMgr.Ins.jumpTo(OtherPlayerInfoPanel, { playerId });
  }

  // --- places and pets ---

  private drawPlaces(): void {
    const store = FriendPetModule.Ins;
    const stage = HangUpModule.Ins.section;
    const places = store.petUnlockList.map(
      (unlockId, index): PetPlace => ({
        index,
        unlockId,
        unlock: stage > unlockId,
        selected: index === this._curIndex,
        playerInfo: store.petInfos[index]?.baseInfo,
        onClick: (place) => this.choose(place),
      }),
    );
    this.ui.petList.setData(places);
    const power = FriendModule.Ins.powerInfo?.power ?? 0;
    UIUtils.setGrey(this.ui.arrestBtn.node, power < store.arrestPowerCost || !isOpen());
  }

  private choose({ index, unlock, unlockId, playerInfo }: PetPlace): void {
    if (!unlock && !playerInfo) PopMgr.Ins.show(i18n('通关${0}关解锁', unlockId));
    else if (index !== this._curIndex) {
      this._curIndex = index;
      if (playerInfo) this.yields.delete(playerInfo.playerId);
      this.drawPlaces();
      this.drawPet();
    }
  }

  private drawPet(): void {
    const { ui, pet } = this;
    const card = pet?.baseInfo;
    ui.noPetImg.active = !card;
    for (const node of [ui.topWorkInfoGroup, ui.workEffect.node, ui.worker, ui.petFoot]) {
      node.active = card !== undefined;
    }
    ui.freeFoot.active = !card;
    this.working?.stop();
    if (!pet || !card) return;
    ui.curPetName.string = shownName(card.name);
    ui.curPetFight.string = i18n('关卡:${0}', card.riskLayer);
    ui.rewardNum.string = this.yields.get(card.playerId) ?? '0';
    ui.workerFace.source = avatarPicture(card.avatar);
    ui.workEffect.source = FriendPetModule.Ins.getPetEffect(pet);
    ui.workEffect.play('daiji', true);
    const [scaleX, scaleY] = FriendPetModule.Ins.getPetEffectScale(pet);
    ui.workEffect.node.setScale(scaleX, scaleY);
    this.working = tween(ui.worker)
      .set({ scaleX: 1, scaleY: 1 })
      .to(0.3, { scaleX: 0.97, scaleY: 1.04 })
      .to(0.3, { scaleX: 1.03, scaleY: 0.96 })
      .repeatForever()
      .start();
    this.askYield(card.playerId);
  }

  // --- what the work has brought ---

  private askYield(playerId: number): void {
    if (isShortId(playerId)) playerRequests.askMaster(playerId, this.root.uuid);
  }

  private drawYield(reply: GetPublicPlayerMasterR_PlayerInfo_S2C, playerId: unknown): void {
    const { ui, pet } = this;
    const num = NumberFormatUtils.formatNumStyle1(reply.gives.get(0)?.num ?? 0);
    this.yields.set(Number(playerId), num);
    if (isMe(Number(playerId))) ui.upRewardNum.string = num;
    else if (playerId === pet?.baseInfo?.playerId) ui.rewardNum.string = num;
  }

  private showPay(): void {
    const { endWorkList } = FriendPetModule.Ins;
    const [workInfo] = endWorkList;
    if (!UIMgr.Ins.isInFront(this.root) || endWorkList.every(({ uuid }) => this.shownWork.has(uuid))) return;
    for (const { uuid } of endWorkList) this.shownWork.add(uuid);
    UIMgr.Ins.open(FriendPetGetWorkRewardPanel, UILayerType.View, { workInfo });
  }

  // --- letters ---

  private drawMail(): void {
    const { newMailImg } = this.ui;
    this.shaking?.stop();
    newMailImg.angle = 0;
    newMailImg.active = FriendPetModule.Ins.isHaveNewMail();
    if (newMailImg.active) this.shaking = beckon(newMailImg).start();
  }

  // --- buttons ---

  private play(identity: PetIdentity, partner: PetInfo_FriendPet_S2C | undefined): void {
    if (!partner) return;
    UIMgr.Ins.open(FriendPetInteractPanel, UILayerType.View, { identity, playerInfo: partner });
  }

  /** Releases the pet that was asked about, even if another one is chosen by then. */
  private onRelease(): void {
    const { playerId, name } = this.pet?.baseInfo ?? {};
    if (!playerId) return;
    CommonModule.Ins.showCommonTip({
      commonTips: i18n('确定释放${0}？', escapeRichText(shownName(name))),
      onConfirm: () => friendPetRequests.release(playerId),
    });
  }

  private onArrest(): void {
    if (isOpen(true) && !FriendPetModule.Ins.tellIfCannotArrest()) open(FriendPetArrestPanel);
  }
}
