import { AvatarLO } from '#config/table/heroes';
import { SummonerDermaLO } from '#config/table/player';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SummonerDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { PutOnSummonerDermaR_SummonerDerma_S2C } from '#proxy/proto/SummonerDermaProto';
import { SummonerDermaProxy } from '#proxy/proxy/SummonerDermaProxy';
import type { Costs } from '#rules/growth/costs';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { hearSkinServer } from './hearSkinServer';
import { SummonerModule } from './SummonerModule';
import { type SummonerEvents, SummonerModuleEventType } from './SummonerModuleEventType';
import { hasDot, SummonerSkinState } from './SummonerSkinState';
import { SummonerUtils } from './SummonerUtils';

type Skin = SummonerDerma_GameDef_S2C;
type BookRow = { readonly type: EntityType; readonly code: number; readonly color: number };

/** Skins of the summoner, the player's own fighter. */
@MVCRegister
export class SummonerSkinModule extends BaseModule<SummonerEvents> {
  static get Ins(): SummonerSkinModule {
    return single(SummonerSkinModule);
  }

  /** Every skin that was ever activated, by its code. */
  private readonly historyList = new Map<number, Skin>();
  /** Skins that the player has, by uuid. */
  private readonly owned = new Map<string, Skin>();
  private readonly costs = new Map<number, Costs>();
  private bookRows: BookRow[] = [];
  private handbookList: readonly number[] = [];

  override onLoad(): void {
    hearSkinServer(this);
    SummonerModule.Ins.hasSkin = (code) => this.checkSkinHasGet(code);
    SummonerModule.Ins.canActiveSkin = () => this.skinCanActRedPoint();
  }

  override onEnterGame(): void {
    this.clear();
    SummonerDermaProxy.Ins.GetSummonerDermaInfoRequest([]);
    const rows = SummonerDermaLO.store.getValues();
    this.bookRows = rows.map(({ code, color }) => ({
      type: EntityType.EEntityTypeSummonerDerma,
      code,
      color,
    }));
    for (const { code, costs, startDerma } of rows) {
      if (startDerma !== 1) this.costs.set(code, readJson(costs));
    }
    hearHeld(this, this.udpateSkinEntrance);
    const [notices, type] = [NoticeMgr.Ins, NoticeType];
    notices.registerCB(type.handBookSkin_Summoner, this.checkSkinHasUnReceive, this);
    notices.setChildType(type.handBookEntryRedpoint, type.handBookSkin);
    notices.setChildType(type.handBookSkin, type.handBookSkin_Summoner);
    notices.registerCB(type.Summoner_Skin, this.skinCanActRedPoint, this);
  }

  override onExitGame(): void {
    this.clear();
  }

  // --- updates from the server ---

  updateHisTorySummonerSkin(skins: Iterable<Skin> | undefined, isNew: boolean): void {
    if (!skins) return;
    const list = [...skins];
    for (const skin of list) this.historyList.set(skin.code, skin);
    if (isNew && list.length) {
      this.dispatchEvent(SummonerModuleEventType.SummonerSkinActive, list[0].code);
    }
    NoticeMgr.Ins.updateNotice(NoticeType.PLAYER_AVATAR_SUMMONERSKIN);
    NoticeMgr.Ins.updateNotice(NoticeType.handBookSkin_Summoner);
    this.udpateSkinEntrance();
  }

  updateCurSkinList(skins: Iterable<Skin>, announce: boolean): void {
    const list = [...skins];
    for (const skin of list) this.owned.set(skin.uuid, skin);
    if (!announce) return;
    for (const skin of list) this.dispatchEvent(SummonerModuleEventType.SummonerSkinPutOn, skin);
  }

  /** Updates the summoner's record before the event, so that screens draw the new skin. */
  putOnCallBack({ summonerInfo, dermaList }: PutOnSummonerDermaR_SummonerDerma_S2C): void {
    if (summonerInfo) SummonerModule.Ins.updateSummonerInfo(summonerInfo);
    this.updateCurSkinList(dermaList, true);
  }

  /** Adds a skin from a reward. */
  updateRewrd(skin: Skin | undefined): void {
    if (!skin) return;
    this.updateCurSkinList([skin], true);
    NoticeMgr.Ins.updateNotice(NoticeType.handBookSkin_Summoner);
    // The skin counts as activated from now on, and only the server sends the list of activated skins.
    if (!this.checkSkinHasGet(skin.code)) SummonerDermaProxy.Ins.GetSummonerDermaInfoRequest([]);
  }

  updateCost(skin: Skin | undefined): void {
    if (skin) this.owned.delete(skin.uuid);
  }

  updateHandBookList(codes: Iterable<number> = []): void {
    this.handbookList = [...codes];
    NoticeMgr.Ins.updateNotice(NoticeType.handBookSkin_Summoner);
  }

  summonerSkinHandbookActivateCallBack(
    codes: Iterable<number> | undefined,
    points: number,
    args: readonly unknown[],
  ): void {
    this.updateHandBookList(codes);
    HeroModule.Ins.addCommonInfoStarExp(points);
    this.dispatchEvent(SummonerModuleEventType.SkinStarHandBookPoint, args);
    NoticeMgr.Ins.updateNotice(NoticeType.handBookRewardRedpoint);
  }

  // --- skins ---

  /** Whether the skin was ever activated. */
  checkSkinHasGet(code: number): boolean {
    return this.historyList.has(code);
  }

  getHisToryList(): ReadonlyMap<number, Skin> {
    return this.historyList;
  }

  /** Costs by skin, without the first skin, which is free. */
  getSkinCostDic(): ReadonlyMap<number, Costs> {
    return this.costs;
  }

  checkSkinCanActived(code: number): boolean {
    return EntityDataLoader.Ins.checkEnough(this.costs.get(code) ?? []);
  }

  checkSkinIsPos(code: number): boolean {
    return (SummonerModule.Ins.info?.dermaCode || SummonerUtils.startSkin) === code;
  }

  stateOf(code: number): SummonerSkinState {
    if (this.checkSkinHasGet(code)) {
      return this.checkSkinIsPos(code) ? SummonerSkinState.weared : SummonerSkinState.actived;
    }
    return this.isOpen(code) ? SummonerSkinState.canActive : SummonerSkinState.unActive;
  }

  getSummonCurWearSkin(): string {
    return this.getSummonerSkinByCode(SummonerModule.Ins.info?.dermaCode ?? 0);
  }

  getSummonerSkinByCode(code: number): string {
    return AvatarLO.get(code || SummonerUtils.startSkin)?.model ?? '';
  }

  getSkinUUidByCode(code: number): string | undefined {
    return [...this.owned.values()].find((skin) => skin.code === code)?.uuid;
  }

  getSkin(uuid: string): Skin | undefined {
    return this.owned.get(uuid);
  }

  skinCanActRedPoint(): boolean {
    return this.bookRows.some(({ code }) => hasDot(this.stateOf(code), this.costs.get(code) ?? []));
  }

  udpateSkinEntrance(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Summoner_Skin);
  }

  // --- the handbook ---

  getHandBookConfig(): readonly BookRow[] {
    return this.bookRows;
  }

  checkSkinHasReceive(code: number): boolean {
    return this.handbookList.includes(code);
  }

  checkSkinHasUnReceive(): boolean {
    return [...this.historyList.keys()].some((code) => !this.checkSkinHasReceive(code));
  }

  private isOpen(code: number): boolean {
    return this.costs.has(code) && this.checkSkinCanActived(code);
  }

  private clear(): void {
    this.bookRows = [];
    this.handbookList = [];
    this.historyList.clear();
    this.owned.clear();
    this.costs.clear();
  }
}
