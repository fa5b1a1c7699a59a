import { constJson } from '#config/constants';
import { AvatarLO, HeroHandbookLO, HeroLO, type HeroStarHandbookLO } from '#config/table/heroes';
import type { GuideCommentsType } from '#core/sdk/SDKMgrEvents';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr, NoticeOrder } from '#framework/service/notice/NoticeMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { CommonModule } from '#module/common/CommonModule';
import { stocks } from '#module/net/stocks';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type {
  GetHeroCommonInfoR_Hero_S2C,
  GetHeroInfoR_Hero_S2C,
  HeroCommonInfo_Hero_S2C,
  HeroHistoryInfo_Hero_S2C,
} from '#proxy/proto/HeroProto';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { MEASURED_HEROES } from '#rules/growth/summonerLevels';
import { kindOf, TEAM_SIZE } from '#rules/growth/teams';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { askForReview } from './guideComments';
import { type HandBookEntry, HeroBook } from './HeroBook';
import { EHeroEventType, type HeroEvents } from './HeroModuleEventType';
import { HeroTeam } from './HeroTeam';
import { HeroUtils } from './HeroUtils';
import { hearHeroServer } from './hearHeroServer';
import {
  canPutOn,
  isHeroCanAwake,
  isHeroCanUpLevelOrUpSection,
  isHeroCanUpStar,
  isHeroChipCanCompound,
  registerHeroNotices,
  updateGrowthNotices,
  updateHeroNotices,
} from './heroNotices';
import { playTalk } from './playTalk';

export { MaxFormationHeroNum } from './HeroTeam';
export { EHeroEventType };

type Hero = Hero_GameDef_S2C;

/** Number of places in a team. */
export const MaxFormationNum = TEAM_SIZE;

/** Store of the player's heroes, the main team and the heroes in the handbook. */
@MVCRegister
export class HeroModule extends BaseModule<HeroEvents> {
  static get Ins(): HeroModule {
    return single(HeroModule);
  }

  /** Whether the hero list has arrived since the login. */
  getHeroInfoRequestDone = false;
  /** Hash of the hero avatars that the player may use, as of the last check for new ones. */
  curAvatarHash = '';
  /** Whether a skin for this hero can be activated. Set by the store of skins. */
  canActiveSkin: (code: number) => boolean = () => false;
  private hasCommonInfo = false;
  private readonly heroes = new Map<string, Hero>();
  private readonly team = new HeroTeam();
  private readonly book = new HeroBook();
  /** Uuid of the newest hero of each kind. */
  readonly subtype2UuidMap: Record<number, string> = {};
  private readonly seenSections = new Set<number>();
  private readonly seenHeroes = new Set<number | string>();
  private chips: Record<number, number> | undefined;
  private universalChips: Record<number, number> | undefined;

  override onLoad(): void {
    hearHeroServer(this);
  }

  override onEnterGame(): void {
    registerHeroNotices(this);
    hearHeld(this, updateGrowthNotices);
    JumpMgr.Ins.addModuleJumpConfig(Feature.Hero, this.openHeroMainView, this);
  }

  override onExitGame(): void {
    this.getHeroInfoRequestDone = false;
    this.hasCommonInfo = false;
    this.heroes.clear();
    this.team.clear();
    this.book.clear();
    this.seenSections.clear();
    this.seenHeroes.clear();
    for (const kind of Object.keys(this.subtype2UuidMap)) delete this.subtype2UuidMap[Number(kind)];
  }

  // --- messages from the server ---

  onGetHeroInfoRequestR({ heroList }: Pick<GetHeroInfoR_Hero_S2C, 'heroList'>): void {
    this.getHeroInfoRequestDone = true;
    this.addHeroList(heroList);
    this.notifyWhenComplete();
  }

  onGetHeroCommonInfoR(reply: GetHeroCommonInfoR_Hero_S2C, args?: readonly unknown[]): void {
    this.hasCommonInfo = true;
    this.updateHistoryHeroInfo(reply.historyList);
    if (reply.commonInfo) this.updateCommonInfo(reply.commonInfo, args);
    this.notifyWhenComplete();
  }

  /** Adds a hero, or replaces its whole record. */
  addHero(hero: Hero | undefined, notify = true): void {
    if (!hero) return;
    const { uuid, code } = hero;
    if (!this.heroes.has(uuid)) this.subtype2UuidMap[kindOf(code)] = uuid;
    this.heroes.set(uuid, hero);
    if (this.team.update(hero)) this.dispatchEvent(EHeroEventType.OnFormationHeroInfoUpdate);
    if (notify) {
      this.dispatchEvent(EHeroEventType.HeroListUpdate);
      NoticeMgr.Ins.updateNotice(NoticeType.handBookHero);
    }
    updateHeroNotices();
  }

  addHeroList(heroes: Iterable<Hero> | undefined): void {
    let isEmpty = true;
    for (const hero of heroes ?? []) {
      this.addHero(hero, false);
      isEmpty = false;
    }
    if (!isEmpty) this.dispatchEvent(EHeroEventType.HeroListUpdate);
  }

  removeHero(uuid: string): void {
    const hero = this.heroes.get(uuid);
    if (hero) {
      this.heroes.delete(uuid);
      this.team.remove(uuid);
      const kind = kindOf(hero.code);
      if (this.subtype2UuidMap[kind] === uuid) {
        const other = this.heroList.find(({ code }) => kindOf(code) === kind);
        if (other) this.subtype2UuidMap[kind] = other.uuid;
        else delete this.subtype2UuidMap[kind];
      }
    }
    this.dispatchEvent(EHeroEventType.HeroListUpdate);
    updateHeroNotices();
  }

  updateHistoryHeroInfo(records: Iterable<HeroHistoryInfo_Hero_S2C> | undefined): void {
    this.book.addHistory(records ?? []);
    this.dispatchEvent(EHeroEventType.UpdateHeroHistory);
    NoticeMgr.Ins.orderDone(NoticeOrder.HeroHistoryData);
  }

  updateCommonInfo(info: HeroCommonInfo_Hero_S2C, args?: readonly unknown[]): void {
    this.book.setInfo(info);
    this.notifyStarExp();
    this.dispatchEvent(EHeroEventType.HeroStarHandBookPoint, args);
  }

  /** Sets the star score, to which all handbooks add: heroes, skins, toys and artifacts. */
  setCommonInfoStarExP(score: number): void {
    if (!this.book.info) return;
    this.book.info.starExp = score;
    this.notifyStarExp();
  }

  addCommonInfoStarExp(points: number): void {
    this.setCommonInfoStarExP((this.book.info?.starExp ?? 0) + points);
  }

  /** Requests the latest records of some heroes, by default of all. */
  getLastestHeroInfo(uuids: readonly string[] = [], callback?: () => void): void {
    const wanted = uuids.length ? uuids : [...this.heroes.keys()];
    HeroProxy.Ins.GetHeroLastestInfoRequest({ uuids: wanted }, [callback]);
  }

  heroStarHandBookReward(): void {
    HeroProxy.Ins.GetHeroCommonInfoRequest([EHeroEventType.HeroStarHandBookReward]);
  }

  // --- heroes ---

  /** All heroes, in the order in which they were added. */
  get heroList(): Hero[] {
    return [...this.heroes.values()];
  }

  getHero(uuid: string): Hero | undefined {
    return this.heroes.get(uuid);
  }

  getHeroBySubType(kind: number): Hero | null {
    return this.heroes.get(this.subtype2UuidMap[kind] ?? '') ?? null;
  }

  hasHeroBySubType(kind: number): boolean {
    return this.getHeroBySubType(kind) !== null;
  }

  /** Whether a hero can't be spent, and why. */
  getLockType(uuid = ''): { locked: boolean; tip: string } {
    const hero = this.heroes.get(uuid);
    if (!hero) return { locked: true, tip: i18n('该英雄不存在') };
    return hero.pos ? { locked: true, tip: i18n('该英雄已上阵') } : { locked: false, tip: '' };
  }

  /** Level of the hero at a rank, ordered by level; 0 if the player has fewer heroes. */
  getTopHeroMinLevel(rank = MEASURED_HEROES): number {
    const levels = this.heroList.map(({ level }) => level).sort((a, b) => b - a);
    return levels[rank - 1] ?? 0;
  }

  // --- the main team ---

  isHeroOnFormation(uuid: string): boolean {
    return this.team.has(uuid);
  }

  get onPosCount(): number {
    return this.team.size;
  }

  get uuidListOnPos(): (string | undefined)[] {
    return this.team.uuids;
  }

  get firstEmptyPos(): number {
    return this.team.firstEmptySlot;
  }

  getUuid2BattlePosMap(): Record<string, number> {
    return Object.fromEntries(this.teamHeroes.map(({ uuid, pos }) => [uuid, pos]));
  }

  /** The heroes of the main team, in the order of their places. */
  get teamHeroes(): Hero[] {
    return this.team.uuids.flatMap((uuid) => this.heroes.get(uuid ?? '') ?? []);
  }

  // --- the handbook ---

  containsHeroInHistroy(code: number): boolean {
    return this.book.history.has(code);
  }

  get historyHeroInfo(): ReadonlyMap<number, HeroHistoryInfo_Hero_S2C> {
    return this.book.history;
  }

  get activeSubType(): Readonly<Record<number, true>> {
    return this.book.activeKinds;
  }

  getCommonInfo(): HeroCommonInfo_Hero_S2C | undefined {
    return this.book.info;
  }

  checkHeroHasPoint(code: number): boolean {
    return !this.book.isReceived(code);
  }

  checkOneHeroIsFirstGetPoint(code: number): boolean {
    return this.book.isFirstPoint(code);
  }

  checkOneHeroCanReceivePointCode(code: number): number | null {
    return this.book.nextUnclaimed(code);
  }

  /** Marks a reward as claimed, before the server's list confirms it. */
  markStarTarget(id: number): void {
    const { info } = this.book;
    if (!info || info.starTargeted.contains(id)) return;
    info.starTargeted.add(id);
    this.notifyStarExp();
  }

  isStarTargetRewardGet(id: number): boolean {
    return this.book.info?.starTargeted.contains(id) ?? false;
  }

  /** The star score that brings the next reward; undefined after the last one. */
  get nextStarTarget(): HeroStarHandbookLO | undefined {
    return this.book.nextTarget;
  }

  getHandBookAllConfig(): readonly HandBookEntry[] {
    return this.book.entries;
  }

  get HeroBookRaceRedPoint(): readonly number[] {
    return this.book.unclaimed;
  }

  checkAllHeroRace(): void {
    this.book.updateUnclaimed();
  }

  // --- possible upgrades and rewards ---

  isHeroCanUpLevelOrUpSection(hero: Hero | undefined): boolean {
    return isHeroCanUpLevelOrUpSection(hero);
  }

  isHeroCanUpStar(hero: Hero | undefined): boolean {
    return isHeroCanUpStar(hero);
  }

  isHeroCanAwake(hero: Hero | undefined): boolean {
    return isHeroCanAwake(hero);
  }

  isHeroChipCanCompound(item: number | { readonly code: number }): boolean {
    return isHeroChipCanCompound(typeof item === 'number' ? item : item.code);
  }

  checkPutOnHero(): boolean {
    return canPutOn(this);
  }

  /** Number of heroes in the team who can gain a level or a section. */
  checkUpLevelOrUpSection(): number {
    return this.teamHeroes.filter(isHeroCanUpLevelOrUpSection).length;
  }

  checkUpStar(): boolean {
    return this.heroList.some(isHeroCanUpStar);
  }

  /** Whether there are enough chips for a hero whose kind the player lacks. */
  checkHeroChipCompound(): boolean {
    return Object.entries(this.heroChip2subTypeMap).some(
      ([chip, kind]) => !(kind in this.subtype2UuidMap) && isHeroChipCanCompound(Number(chip)),
    );
  }

  checkHeroHandbookReward(): boolean {
    return this.heroList.some(({ code }) => !this.isRecivedActiveReward(kindOf(code)));
  }

  isRecivedActiveReward(_kind?: number): boolean {
    return false;
  }

  handBookItemRedpoint(): boolean {
    return this.book.hasUnclaimedPoint;
  }

  handBookRewardRedPoint(): boolean {
    return this.book.hasReward;
  }

  /** Codes of the universal chips, which fit any hero of a colour, by colour. */
  get heroColor2UpStarItemCodeMap(): Readonly<Record<number, number>> {
    this.universalChips ??= Object.fromEntries(
      constJson<readonly (readonly [number, number])[]>('UniversalHeroChip'),
    );
    return this.universalChips;
  }

  /** Kinds of heroes by the codes of their chips. */
  get heroChip2subTypeMap(): Readonly<Record<number, number>> {
    this.chips ??= Object.fromEntries(
      [...HeroHandbookLO.store].flatMap(([kind, { code }]) => {
        const [chip] = readJson(HeroLO.get(code)?.chipRewards) ?? [];
        return chip ? [[chip[1], kind]] : [];
      }),
    );
    return this.chips;
  }

  // --- names and voices ---

  getAvatorFromCode(code: number): AvatarLO | undefined {
    return HeroUtils.getHeroAvatar(code);
  }

  getHeroNameFromCode(code: number): string | undefined {
    return this.getAvatorFromCode(code)?.name;
  }

  /** Takes the table row of a hero or of an enemy. */
  getHeroNameFromLo({ avatarCode }: { readonly avatarCode: number }): string | undefined {
    return AvatarLO.get(avatarCode)?.name;
  }

  /** Plays one of the hero's voice lines, by default a random one. */
  playHeroVoice(code: number, index = -1): void {
    playTalk(this.getAvatorFromCode(code), index);
  }

  // --- what the player has seen, for the guide ---

  addUpSectionViewShowedHero(kind: number): void {
    this.seenSections.add(kind);
  }

  isHeroShowInUpSectionView(kind: number): boolean {
    return this.seenSections.has(kind);
  }

  addGetHeroViewShowedHero(key: number | string): void {
    this.seenHeroes.add(key);
  }

  isHeroShowInGetHeroView(key: number | string): boolean {
    return this.seenHeroes.has(key);
  }

  guideComments(hero: Hero | undefined, kind: GuideCommentsType): void {
    if (hero && this.heroes.has(hero.uuid)) askForReview(hero, kind);
  }

  openHeroMainView(): void {
    CommonModule.Ins.switchMainState(Feature.Hero);
  }

  private notifyStarExp(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.handBookHero);
    NoticeMgr.Ins.updateNotice(NoticeType.handBookRewardRedpoint);
    this.dispatchEvent(EHeroEventType.HeroStarHandBookReward);
  }

  private notifyWhenComplete(): void {
    if (this.getHeroInfoRequestDone && this.hasCommonInfo) {
      this.dispatchEvent(EHeroEventType.HeroModuleInfoAllGet);
    }
  }
}

stocks.push(() =>
  HeroModule.Ins.heroList.map(({ uuid, code }) => [uuid, { type: EntityType.EEntityTypeHero, code, num: 1 }]),
);
