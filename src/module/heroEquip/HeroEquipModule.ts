import { EquipLO } from '#config/table/gear';
import { RequestGate } from '#extension/socket/RequestGate';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { CommonModule } from '#module/common/CommonModule';
import type { GearRecord } from '#module/gear/GearStore';
import { gear } from '#module/gear/gear';
import type { SingleGearStore } from '#module/gear/SingleGearStore';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { EquipProxy } from '#proxy/proxy/EquipProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { EHeroEquipEventType, type HeroEquipEvents } from './HeroEquipModuleEventType';
import { HeroEquipUtils } from './HeroEquipUtils';
import { hearEquipServer } from './hearEquipServer';

export { EHeroEquipEventType };

type Equip = Equip_GameDef_S2C;

/** Seconds between the kinds of equipment whose prices are preloaded one by one. */
const PRELOAD_INTERVAL = 0.2;

/** Store of the equipment that the player's heroes wear. */
@MVCRegister
export class HeroEquipModule extends BaseModule<HeroEquipEvents> {
  static get Ins(): HeroEquipModule {
    return single(HeroEquipModule);
  }

  readonly equips = gear.equip;
  readonly gate = new RequestGate();

  override onLoad(): void {
    hearEquipServer(this);
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    JumpMgr.Ins.addModuleJumpConfig(Feature.Equip, this.openHeroEquipMainView, this);
    notices.setChildType(NoticeType.EquipmentMenu, NoticeType.Equip_Main);
    notices.registerCB(NoticeType.Equip_Main, this.countRedHeroes, this);
    hearHeld(this, this.updateNotice);
    this.hear(HeroModule.Ins, EHeroEventType.OnFormationHeroInfoUpdate, this.updateNotice);
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.updateNotice);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.updateNotice);
    this.preloadPrices();
  }

  override onExitGame(): void {
    this.equips.clear();
  }

  // --- equipment of the heroes ---

  getEquipByUuid(uuid: string): Equip | undefined {
    return this.equips.find(uuid);
  }

  /** The pieces that a hero wears, in the order of their codes. */
  getHeroEquips(heroUuid = ''): Equip[] {
    return [...this.equips.wornBy(heroUuid)].sort((a, b) => a.code - b.code);
  }

  /** Whether the hero has no toy, though the player has a free one. */
  haveArtifactEquip(heroUuid: string): boolean {
    return gear.toy.canWear(heroUuid);
  }

  /** Whether the hero's toy can gain a star. */
  isArtifactCanUpStar(heroUuid: string): boolean {
    return gear.toy.canRaise(heroUuid);
  }

  /** Whether a piece of the hero's gear can be upgraded or put on. */
  isHeroHaveEquipRed(heroUuid: string): boolean {
    return (
      gear.toy.isDue(heroUuid) || HeroEquipUtils.isCanOneKeyUpLevel(heroUuid) || gear.magical.isDue(heroUuid)
    );
  }

  // --- messages from the server ---

  addEquip(equip: Equip, notify = true): void {
    this.equips.put(equip);
    if (notify) this.notifyChange();
  }

  /** Adds or updates the listed pieces, and keeps the others. */
  addEquipList(equips: Iterable<Equip> | undefined): void {
    const changed = [...(equips ?? [])];
    for (const equip of changed) this.addEquip(equip, false);
    if (changed.length) this.notifyChange();
  }

  removeEquip(uuid: string): void {
    if (this.equips.remove(uuid)) this.notifyChange();
  }

  // --- requests ---

  upLevel(uuid: string, num: number, onDone?: () => void): void {
    this.ask((args) => EquipProxy.Ins.EquipUpGradeRequest({ uuid, num }, args), onDone);
  }

  upSection(uuid: string, onDone?: () => void): void {
    this.ask((args) => EquipProxy.Ins.EquipUpSectionRequest({ uuid }, args), onDone);
  }

  oneKeyUpLevel(heroUuid: string): void {
    this.ask((args) => EquipProxy.Ins.EquipOneKeyUpGradeRequest({ heroUuid }, args));
  }

  /** Resets all equipment of a hero to level 1 and returns the materials. */
  oneKeyReborn(heroUuid: string): void {
    askForGains(this.gate, (args) => EquipProxy.Ins.OneKeyRollBackEquipRequest({ heroUuid }, args));
  }

  openHeroEquipMainView(): void {
    CommonModule.Ins.switchMainState(Feature.Equip);
  }

  /** Opens the equipment of the first hero in the team who wears no gear of a kind. */
  openHeroWithout(kind: SingleGearStore<GearRecord>): void {
    const team = HeroModule.Ins.teamHeroes;
    const { uuid = '' } = team.find((hero) => !kind.worn(hero.uuid)) ?? team[0] ?? {};
    CommonModule.Ins.switchMainState(Feature.Equip, true, { heroUuid: uuid });
  }

  private ask(send: (args: unknown[]) => void, onDone?: () => void): void {
    this.gate.ask(send, (failure) => failure || onDone?.());
  }

  private notifyChange(): void {
    this.updateNotice();
    this.dispatchEvent(EHeroEquipEventType.EquipListUpdate);
    HeroModule.Ins.dispatchEvent(EHeroEventType.GearUpdate);
  }

  private updateNotice(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Equip_Main);
  }

  private countRedHeroes(): number {
    return HeroModule.Ins.uuidListOnPos.filter((uuid) => uuid && this.isHeroHaveEquipRed(uuid)).length;
  }

  private preloadPrices(): void {
    const kinds = EquipLO.store.getKeys();
    const preloadNext = () => {
      const code = kinds.shift();
      if (code !== undefined) HeroEquipUtils.initEquipUpLevelCfgMapByCode(code);
      if (!kinds.length) this.timers.stop(preloadNext);
    };
    this.timers.every(PRELOAD_INTERVAL, preloadNext);
  }
}
