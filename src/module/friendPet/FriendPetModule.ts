import { constNumber } from '#config/constants';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Ending } from '#extension/socket/RequestGate';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { fightMode } from '#module/battle/fightMode';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { FriendModule } from '#module/friend/FriendModule';
import { friendRequests } from '#module/friend/friendRequests';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type {
  BroadcastRecord_FriendPet_S2C,
  LikeCountInfo_FriendPet_S2C,
  PetInfo_FriendPet_S2C,
  PetMailInfo_FriendPet_S2C,
  SelectPetInfo_FriendPet_S2C,
  TimesInfo_FriendPet_S2C,
  WorkEndP_FriendPet_S2C,
  WorkInfo_FriendPet_S2C,
  WorkNewRecordP_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetMailStatus } from '#proxy/proto/FriendProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { FriendPetProxy } from '#proxy/proxy/FriendPetProxy';
import { openPlaces, petPlaces } from '#rules/friends/pets';
import { BaseModule } from '#runtime/BaseModule';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { type FriendPetEvents, FriendPetModuleEventType } from './FriendPetModuleEventType';
import { FriendPetUtil } from './FriendPetUtil';
import { friendPetRequests } from './friendPetRequests';
import { hearFriendPetServer } from './hearFriendPetServer';
import { PetGrabs } from './PetGrabs';
import { PetScenes } from './PetScenes';
import { FriendPetArrestSuccPanel, FriendPetMainPanel } from './views';

export { FriendPetModuleEventType };

type Pet = PetInfo_FriendPet_S2C;
type Mail = PetMailInfo_FriendPet_S2C;
type Work = WorkInfo_FriendPet_S2C;

/** Seconds between two checks whether pets need another work scene. */
const SCENE_CHECK_INTERVAL = 5;

const mode = fightMode({
  feature: Feature.FriendPet,
  open: () => UIMgr.Ins.open(FriendPetMainPanel, UILayerType.View),
  battles: { [BattleType.EBattleTypeFriend]: { name: '宠物@caught', isModal: true } },
  dots: {
    [NoticeType.FriendPetArrest]: () => FriendPetModule.Ins.mayArrestToday(),
    [NoticeType.FriendPetNewMail]: () => FriendPetModule.Ins.isHaveNewMail(),
    [NoticeType.FriendPetGrab]: () => FriendPetModule.Ins.hasNewGrab(),
    [NoticeType.FriendPetWorkReward]: () => FriendPetModule.Ins.endWorkList.length > 0,
  },
  dotParent: NoticeType.FriendPet,
  ask: (args) => {
    friendPetRequests.all(args);
    friendPetRequests.letters();
  },
});

const idOf = (pet: Pet | undefined) => pet?.baseInfo?.playerId;

/**
 * Stores friend pets: players who were beaten by another one and work for that master for some hours. The player can
 * have pets, and be one, too.
 */
@OpensWith(Feature.FriendPet, FriendPetProxy)
export class FriendPetModule extends BaseModule<FriendPetEvents> {
  static get Ins(): FriendPetModule {
    return single(FriendPetModule);
  }

  /** What pets earn for their masters. */
  readonly workReward = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeGold, 1] as const;

  master: Pet | undefined;
  /** The player's pets, in the order in which they were caught. */
  petInfos = new List<Pet>();
  timesInfo: TimesInfo_FriendPet_S2C | undefined;
  selectPetList = new List<SelectPetInfo_FriendPet_S2C>();
  selectPetListPullTime = 0;
  /** Work that has ended and isn't paid yet, the latest first. */
  endWorkList = new List<Work>();
  readonly mailDic = new Dictionary<string, Mail>();
  broadcastRecordList = new List<BroadcastRecord_FriendPet_S2C>();
  likeCountInfo: LikeCountInfo_FriendPet_S2C | undefined;
  /** The pet that was just caught, until the player has seen the fight. */
  curCachePetInfo: Pet | undefined;
  private readonly scenes = new PetScenes();
  private readonly grabs = new PetGrabs();

  override onLoad(): void {
    hearFriendPetServer(this, (tell) => mode.afterFight(tell));
  }

  override onEnterGame(): void {
    this.timers.every(SCENE_CHECK_INTERVAL, this.updateScenes);
    this.loadCacheData();
    const { FriendPetBroadcastReward } = NoticeType;
    // A daily like isn't worth a dot on other screens, so this dot has no parent.
    NoticeMgr.Ins.registerCB(FriendPetBroadcastReward, () => this.canLike(), this, Feature.FriendPet);
    this.hear(BattleModule.Ins, BattleModuleEventType.BattleViewClose, this.onBattleViewClose);
  }

  override onExitGame(): void {
    this.master = undefined;
    this.petInfos = new List();
    this.timesInfo = undefined;
    this.selectPetList = new List();
    this.selectPetListPullTime = 0;
    this.endWorkList = new List();
    this.mailDic.clear();
    this.broadcastRecordList = new List();
    this.likeCountInfo = undefined;
    this.curCachePetInfo = undefined;
    this.scenes.clear();
    this.grabs.clear();
  }

  override loadCacheData(): void {
    this.grabs.load();
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetGrab);
  }

  override saveCacheData(): void {
    this.grabs.save();
  }

  // --- the player's role and limits ---

  get identity() {
    return FriendPetUtil.getIdentity(this.master, this.petInfos.length);
  }

  /** Stamina that a fight for a pet costs. */
  get arrestPowerCost(): number {
    return constNumber('FriendRobPlayerPower');
  }

  /** Stages that each open a place for one more pet. */
  get petUnlockList(): readonly number[] {
    return petPlaces();
  }

  get unlockPetSlotNum(): number {
    return openPlaces(HangUpModule.Ins.section);
  }

  // `cur…` is the number of tries left today, `max…` the number that a day has.
  get curInteractTimes(): number {
    return this.timesInfo?.interactTimes ?? 0;
  }
  get maxInteractTimes(): number {
    return constNumber('FriendPetInteractTimes');
  }
  get curAskHelpTimes(): number {
    return this.timesInfo?.askHelpTimes ?? 0;
  }
  get maxAskHelpTimes(): number {
    return constNumber('FriendPetAskHelpTimes');
  }
  get curRebelTimes(): number {
    return this.timesInfo?.rebelTimes ?? 0;
  }
  get maxRebelTimes(): number {
    return constNumber('FriendPetRebelTimes');
  }
  get curArrestTimes(): number {
    return this.timesInfo?.catchTimes ?? 0;
  }
  /** Bought tries can exceed the number that a day has. */
  get maxArrestTimes(): number {
    return Math.max(this.curArrestTimes, constNumber('FriendPetCatchTimes'));
  }
  /** Number of tries bought today, which sets the price of the next one. */
  get boughtCatches(): number {
    return this.timesInfo?.buyCatchTimes ?? 0;
  }
  get maxLikeRewardTimes(): number {
    return constNumber('FriendPetLikeRewardCount');
  }

  /** Seconds for which a pet works. */
  get workTime(): number {
    return constNumber('FriendPetWorkTime');
  }

  /**
   * Whether the player hasn't seen the last fight yet. Until then the place of a new pet seems to be free, and a master
   * who was beaten still seems to be one. If the request is pending, a player who has tapped is told.
   */
  mustWait(): boolean {
    return mode.mustWait();
  }

  /** Fights to catch a player. `end` is called when the request has ended, whether the fight was won or lost. */
  catchPet(playerId: number, end: Ending): void {
    mode.request((args) => FriendPetProxy.Ins.CatchPetRequest({ playerId }, args), end);
  }

  /** Fights the player's master for freedom. */
  rebel(): void {
    mode.request((args) => FriendPetProxy.Ins.RebelRequest(args));
  }

  /** Lets a friend or guild mate fight the player's master. */
  askForHelp(playerId: number): void {
    mode.request((args) => FriendPetProxy.Ins.AskForHelpRequest({ playerId }, args));
  }

  /** Whether there is a place for another pet, and stamina for a fight. */
  isCanArrest(): boolean {
    const power = FriendModule.Ins.powerInfo?.power ?? 0;
    return this.petInfos.length < this.unlockPetSlotNum && power >= this.arrestPowerCost;
  }

  /** The opposite of `isCanArrest`, for what a tap does: the player is told what is missing. */
  tellIfCannotArrest(): boolean {
    if (this.isCanArrest()) return false;
    if (this.petInfos.length >= this.unlockPetSlotNum) PopMgr.Ins.show(i18n('宠物位置已满'));
    // The answer to the last purchase may bring stamina.
    else if (!friendRequests.purchaseGate.mustWait('power')) PopMgr.Ins.show(i18n('体力不足'));
    return true;
  }

  /** Whether to show the red dot: only while tries are left today. */
  mayArrestToday(): boolean {
    return this.curArrestTimes > 0 && this.isCanArrest();
  }

  canAskHelp(playerId: number): boolean {
    return !this.timesInfo?.askHelpIds.contains(playerId);
  }

  isMyPet(playerId: number): boolean {
    return this.petInfos.some((pet) => idOf(pet) === playerId);
  }

  isMyMaster(playerId: number): boolean {
    return playerId > 0 && idOf(this.master) === playerId;
  }

  // --- updates from the server ---

  updateMasterInfo(master: Pet | undefined): void {
    this.master = master;
    this.dispatchEvent(FriendPetModuleEventType.MasterUpdate);
    PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.TiesUpdate);
  }

  updatePetInfos(list: Iterable<Pet> | undefined): void {
    this.petInfos = List.from(list ?? []).sort((a, b) => a.catchDt - b.catchDt);
    if (this.petInfos.length) this.scenes.follow(this.petInfos, TimerManager.getServerTime());
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetArrest);
    this.dispatchEvent(FriendPetModuleEventType.PetListUpdate);
  }

  updateTimesInfo(times: TimesInfo_FriendPet_S2C | undefined): void {
    this.timesInfo = times;
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetArrest);
    this.dispatchEvent(FriendPetModuleEventType.TimesInfoUpdate);
  }

  updateSelectPetList(list: List<SelectPetInfo_FriendPet_S2C> = new List()): void {
    this.selectPetList = list;
    this.dispatchEvent(FriendPetModuleEventType.SelectPetListUpdate);
  }

  updateSelectPetPullTime(time: number): void {
    this.selectPetListPullTime = time;
    this.dispatchEvent(FriendPetModuleEventType.SelectPetListPullTimeUpdate);
  }

  updateEndWorkList(list: Iterable<Work> | undefined): void {
    this.endWorkList = List.from(list ?? []).sort((a, b) => b.endDt - a.endDt);
    this.dispatchEvent(FriendPetModuleEventType.EndWorkListUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetWorkReward);
    this.grabs.follow(this.endWorkList);
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetGrab);
  }

  /** Finds the pet that was just caught. To be called before `updatePetInfos`: compares with the old pets. */
  updateCurCachePetInfo(list: Iterable<Pet>): void {
    const newPets = [...list].filter((pet) => !this.isMyPet(idOf(pet) ?? 0));
    this.curCachePetInfo = newPets.at(-1) ?? this.curCachePetInfo;
  }

  onWorkEndPPush({ workInfos }: WorkEndP_FriendPet_S2C): void {
    const ended = new Set(workInfos.map(({ baseInfo }) => baseInfo?.playerId));
    const known = new Set(workInfos.map(({ uuid }) => uuid));
    const pets = this.petInfos.filter((pet) => !ended.has(idOf(pet)));
    const hasLostPet = pets.length < this.petInfos.length;
    this.updateEndWorkList([...this.endWorkList.filter(({ uuid }) => !known.has(uuid)), ...workInfos]);
    if (hasLostPet) this.updatePetInfos(pets);
    if (this.master && ended.has(idOf(this.master))) this.updateMasterInfo(undefined);
  }

  addInteractRecord({ playerId, petRecords }: WorkNewRecordP_FriendPet_S2C): void {
    if (!petRecords.length) return;
    const partner = [this.master, ...this.petInfos].find((each) => each && idOf(each) === playerId);
    if (!partner) return;
    partner.petRecords.addAll(petRecords);
    this.dispatchEvent(FriendPetModuleEventType.PetRecordListUpdate);
  }

  // --- letters ---

  isHaveNewMail(): boolean {
    return [...this.mailDic].some(([, { status }]) => status === PetMailStatus.Unread);
  }

  updateMailByList(list: Iterable<Mail> = [], replace = false): void {
    if (replace) this.mailDic.clear();
    const mails = [...list];
    for (const mail of mails) this.mailDic.add(mail.uuid, mail);
    if (replace || mails.length) this.tellMail();
  }

  addOrUpdateMail(mail: Mail | undefined, notify = true): void {
    if (!mail) return;
    this.mailDic.add(mail.uuid, mail);
    if (notify) this.tellMail();
  }

  delMailByList(uuids: Iterable<string>): void {
    const dropped = [...uuids].filter((uuid) => this.mailDic.remove(uuid));
    if (dropped.length) this.tellMail();
  }

  readAllMail(): void {
    for (const [, mail] of this.mailDic) mail.status = PetMailStatus.Read;
    this.tellMail();
  }

  private tellMail(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetNewMail);
    this.dispatchEvent(FriendPetModuleEventType.PetMailListUpdate);
  }

  // --- news ---

  updateBroadcastList(list: List<BroadcastRecord_FriendPet_S2C> = new List()): void {
    this.broadcastRecordList = list;
    this.dispatchEvent(FriendPetModuleEventType.BroadcastListUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetBroadcastReward);
  }

  updateLikeCountInfo(info: LikeCountInfo_FriendPet_S2C | undefined): void {
    this.likeCountInfo = info;
    this.dispatchEvent(FriendPetModuleEventType.LikeCountInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetBroadcastReward);
  }

  isBroadcastLiked(id: number): boolean {
    return this.likeCountInfo?.likeRecords.contains(id) ?? false;
  }

  private canLike(): boolean {
    const { likeRewardCount = 0, likeRecords } = this.likeCountInfo ?? {};
    return likeRewardCount > 0 && (likeRecords?.length ?? 0) < this.broadcastRecordList.length;
  }

  // --- work scenes and stolen pets ---

  getPetEffect(pet: Pet): string {
    return this.scenes.of(pet);
  }

  getPetEffectScale(pet: Pet): readonly [x: number, y: number] {
    return this.scenes.scaleOf(pet);
  }

  hasNewGrab(): boolean {
    return this.grabs.hasNews;
  }

  confirmPetGrabInfo(): void {
    this.grabs.confirm();
    NoticeMgr.Ins.updateNotice(NoticeType.FriendPetGrab);
  }

  private updateScenes(): void {
    if (this.scenes.moveOn(TimerManager.getServerTime())) {
      this.dispatchEvent(FriendPetModuleEventType.PetEffectUpdate);
    }
  }

  private onBattleViewClose({ battleType, result }: BattleVo): void {
    if (battleType !== BattleType.EBattleTypeFriend) return;
    const caught = this.curCachePetInfo;
    this.curCachePetInfo = undefined;
    if (!caught || result !== BattleOutcome.EBattleResultWin) return;
    const playerName = caught.baseInfo?.name ?? '';
    const { mainScreen } = UIMgr.Ins.place;
    // The player may have left the fight for another screen.
    TimeMgr.callFew(() => {
      if (UIMgr.Ins.place.mainScreen !== mainScreen) return;
      UIMgr.Ins.open(FriendPetArrestSuccPanel, UILayerType.View, { playerName });
    });
  }
}
