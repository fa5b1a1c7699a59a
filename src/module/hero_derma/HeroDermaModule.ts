import { HeroDermaLO } from '#config/table/heroes';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroDermaProxy } from '#proxy/proxy/HeroDermaProxy';
import { isForSale } from '#rules/growth/costs';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { type HeroDermaEvents, HeroDermaModuleEventType } from './HeroDermaModuleEventType';
import { HeroDermaUtil } from './HeroDermaUtil';
import { hearHeroDermaServer } from './hearHeroDermaServer';

export { HeroDermaModuleEventType };

type Skin = HeroDerma_GameDef_S2C;

const SEEN_HEADS = 'DermaHeadInfoCache';
/** Quality colour of all hero skins in the handbook. */
const BOOK_COLOR = 3;

/** Store of the player's hero skins, and of the skins in the handbook. */
@MVCRegister
export class HeroDermaModule extends BaseModule<HeroDermaEvents> {
  static get Ins(): HeroDermaModule {
    return single(HeroDermaModule);
  }

  private readonly skins = new Map<string, Skin>();
  private readonly uuidOfCode = new Map<number, string>();
  /** Every skin that the player has ever activated, by its code. */
  private readonly history = new Map<number, Skin>();
  /** Codes of the skins whose points in the handbook are claimed. */
  private claimed: readonly number[] = [];
  private bookRows: { type: number; code: number; color: number }[] = [];
  /** Codes of the skins that the player has seen in the list of avatars. */
  private seenHeads: Record<number, true> | undefined;

  override onLoad(): void {
    hearHeroDermaServer(this);
    HeroModule.Ins.canActiveSkin = (hero) => this.isHeroCanActiveSkin(hero);
  }

  override onEnterGame(): void {
    this.clear();
    HeroDermaProxy.Ins.GetHeroDermaInfoRequest([]);
    const rows = HeroDermaLO.store.getValues();
    this.bookRows = rows.map(({ code }) => ({ type: EntityType.EEntityTypeDerma, code, color: BOOK_COLOR }));
    const [notices, type] = [NoticeMgr.Ins, NoticeType];
    notices.registerCB(type.handBookSkin_Hero, this.checkSkinHasUnReceive, this);
    notices.setChildType(type.handBookEntryRedpoint, type.handBookSkin);
    notices.setChildType(type.handBookSkin, type.handBookSkin_Hero);
    notices.registerCB(type.PLAYER_AVATAR_HEROSKIN, this.checkAllDermaHeadRed, this);
    notices.setChildType(type.PLAYER_AVATAR, type.PLAYER_AVATAR_HEROSKIN);
    this.loadCacheData();
  }

  override onExitGame(): void {
    this.clear();
    this.bookRows = [];
  }

  // --- messages from the server ---

  updateDermaByList(skins: Iterable<Skin>, replace = false): void {
    if (replace) {
      this.skins.clear();
      this.uuidOfCode.clear();
    }
    for (const skin of skins) this.addOrUpdateDerma(skin, false);
    this.notifyChange();
  }

  addOrUpdateDerma(skin: Skin | undefined, dispatch = true): void {
    if (!skin) return;
    this.skins.set(skin.uuid, skin);
    this.uuidOfCode.set(skin.code, skin.uuid);
    if (dispatch) this.notifyChange();
  }

  removeDerma(uuid: string, dispatch = true): void {
    const skin = this.skins.get(uuid);
    if (!skin) return;
    this.skins.delete(uuid);
    this.uuidOfCode.delete(skin.code);
    if (dispatch) this.notifyChange();
  }

  updateDermaHistoryInfo(skins: Iterable<Skin> | undefined): void {
    if (!skins) return;
    for (const skin of skins) this.history.set(skin.code, skin);
    this.dispatchEvent(HeroDermaModuleEventType.DermaHistoryInfoUpdate);
  }

  updateHandBookList(codes: Iterable<number> = []): void {
    this.claimed = [...codes];
    NoticeMgr.Ins.updateNotice(NoticeType.handBookSkin_Hero);
  }

  heroSkinHandbookActivateCallBack(
    codes: Iterable<number> | undefined,
    points: number,
    args: readonly unknown[],
  ): void {
    this.updateHandBookList(codes);
    HeroModule.Ins.addCommonInfoStarExp(points);
    this.dispatchEvent(HeroDermaModuleEventType.SkinStarHandBookPoint, args);
    NoticeMgr.Ins.updateNotice(NoticeType.handBookRewardRedpoint);
  }

  // --- skins ---

  getDermaInfoByUuid(uuid: string): Skin | undefined {
    return this.skins.get(uuid);
  }

  getDermaInfoByCode(code: number): Skin | undefined {
    return this.skins.get(this.uuidOfCode.get(code) ?? '');
  }

  /** The uuid of a skin; undefined if the player doesn't have it. */
  checkHasGetSkin(code: number): string | undefined {
    return this.uuidOfCode.get(code);
  }

  isSkinCanActive(skin: HeroDermaLO | number): boolean {
    const row = typeof skin === 'number' ? HeroDermaLO.get(skin) : skin;
    if (!row || this.uuidOfCode.has(row.code)) return false;
    return EntityDataLoader.Ins.checkEnough(readJson(row.costs));
  }

  /** Whether a red dot points to a skin: it can be activated, and isn't for sale. */
  hasDot(skin: HeroDermaLO): boolean {
    return !isForSale(readJson(skin.costs)) && this.isSkinCanActive(skin);
  }

  /** Whether a red dot points to one of a hero's skins. */
  isHeroCanActiveSkin(hero: number): boolean {
    return HeroDermaUtil.getHeroSkinCfgsByCode(hero).some((row) => this.hasDot(row));
  }

  // --- the handbook ---

  checkSkinHasReceive(code: number): boolean {
    return this.claimed.includes(code);
  }

  checkSkinHasUnReceive(): boolean {
    return [...this.uuidOfCode.keys()].some((code) => !this.checkSkinHasReceive(code));
  }

  getHandBookAllConfig(): readonly { type: number; code: number; color: number }[] {
    return this.bookRows;
  }

  getHandBookList(): readonly number[] {
    return this.claimed;
  }

  // --- skins in the list of the player's avatars ---

  isDermaHeadHaveRed(code: number): boolean {
    return this.seenHeads !== undefined && !this.seenHeads[code] && this.uuidOfCode.has(code);
  }

  checkAllDermaHeadRed(): boolean {
    return HeroDermaLO.store.getKeys().some((code) => this.isDermaHeadHaveRed(code));
  }

  /** Marks avatars as seen, by default those of all the player's skins. */
  cancelDermaHeadRed(codes: readonly number[] = HeroDermaLO.store.getKeys()): void {
    if (!this.seenHeads) {
      this.logWarning('逻辑错误，未获取到petGrabInfo缓存信息前尝试追加数据', SEEN_HEADS);
      return;
    }
    for (const code of codes) if (this.uuidOfCode.has(code)) this.seenHeads[code] = true;
    this.saveCacheData();
    NoticeMgr.Ins.updateNotice(NoticeType.PLAYER_AVATAR_HEROSKIN);
  }

  override loadCacheData(): void {
    this.seenHeads = UserCacheMgr.Ins.getData<Record<number, true>>(SEEN_HEADS) ?? {};
  }

  override saveCacheData(): void {
    if (this.seenHeads) UserCacheMgr.Ins.saveData(SEEN_HEADS, this.seenHeads);
  }

  private notifyChange(): void {
    this.dispatchEvent(HeroDermaModuleEventType.DermaInfoUpdate);
    HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
    this.updateHeroNotice();
    NoticeMgr.Ins.updateNotice(NoticeType.handBookSkin_Hero);
    NoticeMgr.Ins.updateNotice(NoticeType.PLAYER_AVATAR_HEROSKIN);
  }

  private updateHeroNotice(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Hero_Formation_Right_Top);
  }

  private clear(): void {
    this.skins.clear();
    this.uuidOfCode.clear();
    this.history.clear();
    this.claimed = [];
    this.seenHeads = undefined;
  }
}
