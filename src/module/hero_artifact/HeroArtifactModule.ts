import { HeroArtifactLO } from '#config/table/gear';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BattleFormationModule } from '#module/formation/BattleFormationModule';
import type { GearChange } from '#module/gear/GearStore';
import { gear } from '#module/gear/gear';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { held } from '#module/hero/HeroUtils';
import { NoticeType } from '#module/notice/NoticeType';
import { isMe } from '#module/player/isMe';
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

/**
 * Store of the player's toys, and of the toys in the handbook. A toy gets another code with each star: these codes are
 * its forms.
 */
@OpensWith(Feature.HeroArtifact, HeroArtifactProxy)
export class HeroArtifactModule extends BaseModule<HeroArtifactEvents> {
  static get Ins(): HeroArtifactModule {
    return single(HeroArtifactModule);
  }

  /** Entries of the handbook: the first form of each toy. */
  heroArtifactBookConfig: { type: EntityType; code: number; color: number; subType: number }[] = [];
  /** Undefined until the server has sent it. */
  commonInfo: HeroArtifactCommonInfo_HeroArtifact_S2C | undefined;
  readonly toys = gear.toy;
  /** Codes of all forms that the player has ever had. */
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
    HeroArtifactProxy.Ins.GetHeroArtifactInfoRequest([]);
  }

  override onExitGame(): void {
    this.toys.clear();
    this.history.clear();
    this.commonInfo = undefined;
  }

  // --- messages from the server ---

  /** Replaces all toys by the server's list. */
  setToys(toys: Iterable<Toy>, history: Iterable<number>): void {
    this.toys.replace([]);
    for (const code of history) this.history.add(code);
    this.updateToys(toys);
  }

  /** Adds or updates toys, and removes those with a count of 0. */
  updateToys(toys: Iterable<Toy>): void {
    for (const toy of toys) {
      this.history.add(toy.code);
      this.toys.put(toy);
    }
    this.notifyChange();
  }

  /** Adds a reward; a cost has a negative `num`. */
  changeToy(change: GearChange<Toy>): void {
    const toy = this.toys.after(change);
    if (toy) this.updateToys([toy]);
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
    return List.from(this.toys.list);
  }

  /** A toy of the player, or one from the loaded details of another player. */
  getArtifact(uuid: string, playerId?: number): Toy | undefined {
    if (!playerId || isMe(playerId)) return this.toys.find(uuid);
    const worn = PlayerModule.Ins.getPlayerDetailByModule(playerId, Feature.HeroArtifact);
    return worn?.find((toy) => toy.uuid === uuid);
  }

  getHeroArtifact(heroUuid: string): Toy | undefined {
    return this.toys.worn(heroUuid);
  }

  getArtifactNumByCode(wanted: number): number {
    return this.toys.count(wanted);
  }

  /** The toys for a list: equal free ones as a single record with their total count, worn ones separately. */
  get piles(): Toy[] {
    return pilesOf(this.toys.list, ({ heroUuid }) => heroUuid);
  }

  /** Number of toys to spend on the next star of `raised`: without that toy itself and those that heroes need. */
  getSpareNum(wanted: number, raised?: Toy): number {
    return this.toys.free.reduce((sum, { uuid, code, num }) => {
      if (code !== wanted) return sum;
      // A record can stand for several equal toys, of which at most one is needed.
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

  /** Finds a toy again after it has gained a star, and with it another code. */
  getToyUpStarReallyInfo(before: Toy): Toy | undefined {
    const next = HeroArtifactLO.get(before.code)?.nextCode;
    return this.toys.list.find(({ code, heroUuid }) => code === next && heroUuid === before.heroUuid);
  }

  checkBagRedPoint(): boolean {
    return this.toys.list.some((toy) => this.isArtifactCanUpStar(toy));
  }

  checkIsOpenTransform(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.HeroArtifactUpSection).allow;
  }

  /** Always false, since the player can get each toy again. */
  checkOneToyHasGetByLoader(_loader: unknown): boolean {
    return false;
  }

  // --- the handbook ---

  checkArtifactHasPoint(code: number): boolean {
    return !this.claimed.includes(code);
  }

  /** The form with the fewest stars, of the same toy as `code`, whose point can be claimed. */
  checkOneArtifactCanReceivePointCode(code: number): number | null {
    if (!this.commonInfo) return null;
    const open = [...this.history].filter(
      (form) => kindOf(form) === kindOf(code) && this.checkArtifactHasPoint(form),
    );
    return open.sort((a, b) => starsOf(a) - starsOf(b))[0] ?? null;
  }

  /** Whether no point of the toy has been claimed yet. */
  checkOneArtifactIsFirstGetPoint(kind: number): boolean {
    return this.commonInfo !== undefined && !this.claimed.some((code) => kindOf(code) === kind);
  }

  checkOneToyHasGetBySubType(kind: number): boolean {
    return [...this.history].some((code) => kindOf(code) === kind);
  }

  /** The form with the most stars whose point is claimed. */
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

  private notifyChange(): void {
    NoticeMgr.Ins.updateNotice(bagToyRedpoint);
    NoticeMgr.Ins.updateNotice(handBookArtifact);
    this.dispatchEvent(HeroArtifactEventType.ArtifactListUpdate);
    HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
  }
}
