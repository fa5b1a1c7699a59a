import { HeroArtifactLO } from '#config/table/gear';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { held } from '#module/hero/HeroUtils';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { HeroArtifactCommonInfo_HeroArtifact_S2C } from '#proxy/proto/HeroArtifactProto';
import { HeroArtifactProxy } from '#proxy/proxy/HeroArtifactProxy';
import { canPay } from '#rules/growth/costs';
import { toyStarCosts } from '#rules/growth/toys';
import { BaseModule } from '#runtime/BaseModule';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type HeroArtifactEvents, HeroArtifactEventType } from './HeroArtifactEventType';
import { hearHeroArtifactServer } from './hearHeroArtifactServer';
import { pilesOf } from './piles';

export { HeroArtifactEventType };

type Toy = HeroArtifact_GameDef_S2C;

const { bagToyRedpoint, bagEntryRedpoint, handBookArtifact, handBookRewardRedpoint } = NoticeType;
const { GuildMain, GuildTransformEntrance, EnergyTransform } = NoticeType;

const kindOf = (code: number) => HeroArtifactLO.get(code)?.subType;
const starsOf = (code: number) => HeroArtifactLO.get(code)?.sectionLevel ?? 0;

/** The player's toys, the heroes who have them, and what the handbook knows of them. */
@OpensWith(Feature.HeroArtifact, HeroArtifactProxy)
export class HeroArtifactModule extends BaseModule<HeroArtifactEvents> {
  static get Ins(): HeroArtifactModule {
    return single(HeroArtifactModule);
  }

  /** What the handbook collects: each toy in its first form. */
  heroArtifactBookConfig: { type: EntityType; code: number; color: number; subType: number }[] = [];
  /** Nothing before the server has told. */
  commonInfo: HeroArtifactCommonInfo_HeroArtifact_S2C | undefined;
  /** By uuid, in the order in which they came. */
  private readonly toys = new Map<string, Toy>();
  /** Every form that the player has had. */
  private readonly history = new Set<number>();

  override onLoad(): void {
    hearHeroArtifactServer(this);
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    this.heroArtifactBookConfig = HeroArtifactLO.store
      .getValues()
      .filter(({ sectionLevel }) => sectionLevel === 1)
      .map(({ code, color, subType }) => ({
        type: EntityType.EEntityTypeHeroArtifact,
        code,
        color,
        subType,
      }));
    notices.setChildType(bagEntryRedpoint, bagToyRedpoint);
    notices.setChildType(GuildMain, GuildTransformEntrance);
    notices.setChildType(GuildTransformEntrance, EnergyTransform);
    notices.registerCB(bagToyRedpoint, this.checkBagRedPoint, this);
    notices.registerCB(handBookArtifact, this.filterArtifactRedpoint, this);
    this.ask();
  }

  /** A line that broke may have taken some news with it. */
  override onUpdateData(): void {
    this.ask();
  }

  override onExitGame(): void {
    for (const notice of [bagToyRedpoint, handBookArtifact]) NoticeMgr.Ins.removeCB(notice);
    this.toys.clear();
    this.history.clear();
    this.commonInfo = undefined;
  }

  // --- what the server tells ---

  /** The server's own list of all toys. */
  setToys(toys: Iterable<Toy>, history: Iterable<number>): void {
    this.toys.clear();
    for (const code of history) this.history.add(code);
    this.updateToys(toys);
  }

  /** Of a count of 0 nothing is left. */
  updateToys(toys: Iterable<Toy>): void {
    for (const toy of toys) {
      this.history.add(toy.code);
      if (toy.num) this.toys.set(toy.uuid, toy);
      else this.toys.delete(toy.uuid);
    }
    this.tell();
  }

  /** What a reward brings. The list of the same reply may have brought it already. */
  addToy(toy: Toy): void {
    if (!this.toys.has(toy.uuid)) this.updateToys([toy]);
  }

  spendToy(uuid: string, num: number): void {
    const toy = this.toys.get(uuid);
    if (toy) this.updateToys([Object.assign(toy, { num: Math.max(0, toy.num - num) })]);
  }

  setCommonInfo(info: HeroArtifactCommonInfo_HeroArtifact_S2C | undefined): void {
    this.commonInfo = info;
    NoticeMgr.Ins.updateNotice(handBookArtifact);
  }

  heroArtifactStarPointCallback(
    info: HeroArtifactCommonInfo_HeroArtifact_S2C | undefined,
    args: readonly unknown[],
  ): void {
    this.setCommonInfo(info);
    HeroModule.Ins.setCommonInfoStarExP(info?.starExp ?? 0);
    NoticeMgr.Ins.updateNotice(handBookRewardRedpoint);
    this.dispatchEvent(HeroArtifactEventType.ArtifactStarPoint, args);
  }

  // --- toys ---

  get artifactList(): List<Toy> {
    return List.from(this.toys.values());
  }

  /** The player's own, or one that another player's team was seen with. */
  getArtifact(uuid: string, playerId?: number): Toy | undefined {
    if (!playerId || playerId === PlayerModule.Ins.playerInfo?.playerId) return this.toys.get(uuid);
    const worn = PlayerModule.Ins.getPlayerDetailByModule(playerId, Feature.HeroArtifact);
    return worn?.find((toy) => toy.uuid === uuid);
  }

  getHeroArtifact(heroUuid: string): Toy | undefined {
    return heroUuid ? this.find((toy) => toy.heroUuid === heroUuid) : undefined;
  }

  getArtifactNumByCode(wanted: number): number {
    return this.artifactList.reduce((sum, { code, num }) => (code === wanted ? sum + num : sum), 0);
  }

  /** Some lie ready that no hero wears. */
  get hasFreeToy(): boolean {
    return this.find(({ heroUuid }) => !heroUuid) !== undefined;
  }

  /** Worn toys one by one, and of those that lie ready and are alike one, with the count of all. */
  get piles(): Toy[] {
    return pilesOf(this.toys.values(), ({ heroUuid }) => heroUuid);
  }

  /** How many could be spent on the next star of a toy: neither that one itself, nor those that a hero needs. */
  getSpareNum(wanted: number, raised?: Toy): number {
    return this.artifactList.reduce((sum, { uuid, code, num, heroUuid }) => {
      if (code !== wanted || heroUuid) return sum;
      // Of a pile one at most is needed elsewhere.
      const isNeeded = uuid === raised?.uuid || BattleFormationModule.Ins.isTeamPiece(uuid);
      return sum + num - (isNeeded ? 1 : 0);
    }, 0);
  }

  isArtifactCanUpStar(toy: Toy | undefined): boolean {
    const costs = toy && toyStarCosts(toy.code);
    if (!costs) return false;
    return canPay(costs, (type, code) =>
      type === EntityType.EEntityTypeHeroArtifact ? this.getSpareNum(code, toy) : held(type, code),
    );
  }

  /** What has become of a toy that has got a star. */
  getToyUpStarReallyInfo(before: Toy): Toy | undefined {
    const next = HeroArtifactLO.get(before.code)?.nextCode;
    return this.find(({ code, heroUuid }) => code === next && heroUuid === before.heroUuid);
  }

  checkBagRedPoint(): boolean {
    return this.find((toy) => this.isArtifactCanUpStar(toy)) !== undefined;
  }

  checkIsOpenTransform(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.HeroArtifactUpSection).allow;
  }

  /** Toys of a code are never had for good: they come again and again. */
  checkOneToyHasGetByLoader(_loader: unknown): boolean {
    return false;
  }

  // --- the handbook ---

  checkArtifactHasPoint(code: number): boolean {
    return !this.claimed.includes(code);
  }

  /** The form with the fewest stars whose point waits; of the same toy as this one. */
  checkOneArtifactCanReceivePointCode(code: number): number | null {
    if (!this.commonInfo) return null;
    const open = [...this.history].filter(
      (known) => kindOf(known) === kindOf(code) && this.checkArtifactHasPoint(known),
    );
    return open.sort((a, b) => starsOf(a) - starsOf(b))[0] ?? null;
  }

  /** Nothing of this toy is claimed yet. */
  checkOneArtifactIsFirstGetPoint(kind: number): boolean {
    return this.commonInfo !== undefined && !this.claimed.some((code) => kindOf(code) === kind);
  }

  checkOneToyHasGetBySubType(kind: number): boolean {
    return [...this.history].some((code) => kindOf(code) === kind);
  }

  /** The best form whose point is claimed. */
  findOneToyHasRewardMaxStarBysubType(kind: number): number | null {
    const claimed = this.claimed.filter((code) => kindOf(code) === kind);
    return claimed.sort((a, b) => starsOf(b) - starsOf(a))[0] ?? null;
  }

  filterArtifactRedpoint(): boolean {
    return (
      this.commonInfo !== undefined && [...this.history].some((code) => this.checkArtifactHasPoint(code))
    );
  }

  private get claimed(): number[] {
    return [...(this.commonInfo?.starReceivedList ?? [])];
  }

  private find(test: (toy: Toy) => boolean): Toy | undefined {
    for (const toy of this.toys.values()) if (test(toy)) return toy;
    return undefined;
  }

  private ask(): void {
    HeroArtifactProxy.Ins.GetHeroArtifactInfoRequest([]);
  }

  private tell(): void {
    NoticeMgr.Ins.updateNotice(bagToyRedpoint);
    NoticeMgr.Ins.updateNotice(handBookArtifact);
    this.dispatchEvent(HeroArtifactEventType.ArtifactListUpdate);
    BagModule.Ins.dispatchEvent(BagModuleEventType.PiecesUpdate);
    HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
  }
}
