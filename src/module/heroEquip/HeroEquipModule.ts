import { EquipLO } from '#config/table/gear';
import { RequestGate } from '#extension/socket/RequestGate';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { Feature } from '#proxy/proto/CommonProto';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { EquipProxy } from '#proxy/proxy/EquipProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { EHeroEquipEventType, type HeroEquipEvents } from './HeroEquipModuleEventType';
import { HeroEquipUtils } from './HeroEquipUtils';
import { hearEquipServer } from './hearEquipServer';
import { wornGear } from './wornGear';

export { EHeroEquipEventType };

type Equip = Equip_GameDef_S2C;

/** Seconds from one kind of equipment to the next, while their prices are read ahead. */
const READ_AHEAD = 0.2;

/** What the player's heroes wear on the body, as the server last told of it. */
@MVCRegister
export class HeroEquipModule extends BaseModule<HeroEquipEvents> {
  static get Ins(): HeroEquipModule {
    return single(HeroEquipModule);
  }

  private readonly equips = new Map<string, Equip>();
  /** The pieces of each wearer, in the order in which they came. */
  private readonly wearers = new Map<string, string[]>();
  private readingAhead: number | undefined;
  private readonly gate = new RequestGate();

  override onLoad(): void {
    hearEquipServer(this);
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    JumpMgr.Ins.addModuleJumpConfig(Feature.Equip, this.openHeroEquipMainView, this);
    notices.setChildType(NoticeType.EquipmentMenu, NoticeType.Equip_Main);
    notices.registerCB(NoticeType.Equip_Main, this.countRedHeroes, this);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.updateNotice);
    this.hear(HeroModule.Ins, EHeroEventType.OnFormationHeroInfoUpdate, this.updateNotice);
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.updateNotice);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.updateNotice);
    this.readAhead();
  }

  override onExitGame(): void {
    JumpMgr.Ins.remoModuleJumpConfig(Feature.Equip, this.openHeroEquipMainView);
    NoticeMgr.Ins.removeCB(NoticeType.Equip_Main);
    TimeMgr.remove(this.readingAhead);
    this.equips.clear();
    this.wearers.clear();
  }

  // --- what the heroes wear ---

  getEquipByUuid(uuid: string): Equip | undefined {
    return this.equips.get(uuid);
  }

  /** By their kinds. */
  getHeroEquips(heroUuid = ''): Equip[] {
    const uuids = this.wearers.get(heroUuid) ?? [];
    return uuids.flatMap((uuid) => this.equips.get(uuid) ?? []).sort((a, b) => a.code - b.code);
  }

  /** He has no toy, and one lies ready. */
  haveArtifactEquip(heroUuid: string): boolean {
    return wornGear.toy.canWear(heroUuid);
  }

  /** His toy can gain a star. */
  isArtifactCanUpStar(heroUuid: string): boolean {
    return wornGear.toy.canRaise(heroUuid);
  }

  /** Something that he wears can be improved, or he could wear more. */
  isHeroHaveEquipRed(heroUuid: string): boolean {
    return (
      this.haveArtifactEquip(heroUuid) ||
      this.isArtifactCanUpStar(heroUuid) ||
      HeroEquipUtils.isCanOneKeyUpLevel(heroUuid) ||
      wornGear.magical.canRaise(heroUuid) ||
      wornGear.magical.canWear(heroUuid)
    );
  }

  // --- what the server tells ---

  addEquip(equip: Equip, notify = true): void {
    const { uuid, heroUuid } = equip;
    const before = this.equips.get(uuid);
    if (before && before.heroUuid !== heroUuid) this.leave(before);
    this.equips.set(uuid, equip);
    if (heroUuid) {
      const worn = this.wearers.get(heroUuid) ?? [];
      if (!worn.includes(uuid)) this.wearers.set(heroUuid, [...worn, uuid]);
    }
    if (notify) this.tell();
  }

  /** What the list doesn't name stays as it is. */
  addEquipList(equips: Iterable<Equip> | undefined): void {
    let isEmpty = true;
    for (const equip of equips ?? []) {
      this.addEquip(equip, false);
      isEmpty = false;
    }
    if (!isEmpty) this.tell();
  }

  removeEquip(uuid: string): void {
    const equip = this.equips.get(uuid);
    if (!equip) return;
    this.leave(equip);
    this.equips.delete(uuid);
    this.tell();
  }

  // --- what the player wants ---

  upLevel(uuid: string, num: number, onDone?: () => void): void {
    this.ask((args) => EquipProxy.Ins.EquipUpGradeRequest({ uuid, num }, args), onDone);
  }

  upSection(uuid: string, onDone?: () => void): void {
    this.ask((args) => EquipProxy.Ins.EquipUpSectionRequest({ uuid }, args), onDone);
  }

  oneKeyUpLevel(heroUuid: string): void {
    this.ask((args) => EquipProxy.Ins.EquipOneKeyUpGradeRequest({ heroUuid }, args));
  }

  /** Sets back all that a hero wears. */
  oneKeyReborn(heroUuid: string): void {
    this.ask((args) => EquipProxy.Ins.OneKeyRollBackEquipRequest({ heroUuid }, args));
  }

  openHeroEquipMainView(): void {
    CommonModule.Ins.switchMainState(Feature.Equip);
  }

  private ask(send: (args: unknown[]) => void, onDone?: () => void): void {
    this.gate.ask(send, (failure) => failure || onDone?.());
  }

  private leave({ uuid, heroUuid }: Equip): void {
    if (!heroUuid) return;
    const worn = this.wearers.get(heroUuid);
    if (!worn) this.logWarning(`删除英雄装备数据错误，没有对应英雄的装备记录：${heroUuid}`);
    else if (!worn.includes(uuid)) {
      this.logWarning(`删除英雄装备数据错误，英雄：${heroUuid}要删除的装备：${uuid}`);
    } else
      this.wearers.set(
        heroUuid,
        worn.filter((other) => other !== uuid),
      );
  }

  private tell(): void {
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

  private readAhead(): void {
    TimeMgr.remove(this.readingAhead);
    const kinds = EquipLO.store.getKeys().map(Number);
    this.readingAhead = TimeMgr.callInterval(READ_AHEAD, () => {
      const code = kinds.shift();
      if (code !== undefined) HeroEquipUtils.initEquipUpLevelCfgMapByCode(code);
      if (!kinds.length) TimeMgr.remove(this.readingAhead);
    });
  }
}
