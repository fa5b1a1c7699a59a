import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { EquipLO } from '#config/table/gear';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { gear } from '#module/gear/gear';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { toyRequests } from '#module/hero_artifact/toyRequests';
import { magicalRequests } from '#module/magical/magicalRequests';
import type { HeroArtifact_GameDef_S2C, Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { raiseAllEquips, resetAllEquips } from '../equipStep';
import { HeroEquipModule } from '../HeroEquipModule';
import { HeroEquipUtils } from '../HeroEquipUtils';
import { type EquipHeroData, HeroEquipMainViewHeroItem } from '../items/HeroEquipMainViewHeroItem';
import { type GearSlot, HeroEquipMainViewEquipItemStyle as Style, wornKinds } from '../items/slots';

/** Data of a jump to this screen, which the main menu passes on as an array. */
type EquipMainData = readonly [choice?: { readonly heroUuid?: string }];

/** The gear of the main team, one hero at a time. */
export class HeroEquipMainView extends BaseView<EquipMainData | undefined> {
  override skinName = 'heroEquip/prefabs/heroEquipMainView';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    heroList: ListView,
    equipList: ScrollerListComponent,
    oneKeyUpBtn: CommonButtonComponent,
    oneKeyRebornBtn: CommonButtonComponent,
  });
  /** The chosen hero, kept while the screen is closed. */
  private heroUuid = '';

  override updateView(data?: EquipMainData): void {
    this.drawResources();
    this.select(data?.[0]?.heroUuid);
  }

  override addEvents(): void {
    const { oneKeyUpBtn, oneKeyRebornBtn } = this.ui;
    this.onTap(oneKeyUpBtn, () => raiseAllEquips(this.heroUuid));
    this.onTap(oneKeyRebornBtn, () => resetAllEquips(this.heroUuid));
    hearHeld(this, this.refresh);
    // Dispatched for equipment, toys and artifacts.
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.refresh);
    // The answer to a level-up or a change of the team may come after the player has turned to this screen.
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.select);
  }

  override onClose(): void {
    AudioMgr.Ins.playSound(AudioConfig.UI_Switch);
  }

  private readonly select = (heroUuid?: string): void => {
    const team = HeroModule.Ins.teamHeroes;
    if (heroUuid) this.heroUuid = heroUuid;
    else if (!HeroModule.Ins.isHeroOnFormation(this.heroUuid)) this.heroUuid = team[0]?.uuid ?? this.heroUuid;
    this.drawButton();
    this.drawSlots();
    const records = team.map((hero): EquipHeroData => {
      return { hero, selected: hero.uuid === this.heroUuid, onClick: this.select };
    });
    this.ui.heroList.setData(records);
  };

  private refresh(): void {
    this.drawButton();
    this.drawSlots();
    for (const cell of this.ui.heroList.node.children) {
      cell.getComponent(HeroEquipMainViewHeroItem)?.updateRed();
    }
  }

  /** Shows the player's amounts of what upgrades of equipment cost. */
  private drawResources(): void {
    const [first] = EquipLO.store.getValues();
    const costs = first ? HeroEquipUtils.getEquipLevelCfgCost(first.code, 2) : [];
    const types = new Map(costs.map(([type, code]) => [code, type]));
    const data = [...types].sort(([a], [b]) => a - b).map(([code, type]) => [type, code, true] as const);
    this.ui.resourceBar.setData({ data });
  }

  private drawButton(): void {
    const { oneKeyUpBtn } = this.ui;
    const isReady = HeroEquipUtils.isCanOneKeyUpLevel(this.heroUuid);
    oneKeyUpBtn.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    NoticeMgr.Ins.setNoticeImg(oneKeyUpBtn.node, isReady);
  }

  private drawSlots(): void {
    const { heroUuid } = this;
    const slots: GearSlot[] = HeroEquipModule.Ins.getHeroEquips(heroUuid).map((euqipInfo) => {
      return { type: Style.Equip, heroUuid, euqipInfo };
    });
    if (heroUuid) {
      slots.push(
        {
          type: Style.Toy,
          heroUuid,
          artifactInfo: gear.toy.worn(heroUuid),
          onClickPutOnBtn: () => this.choose(Style.Toy),
          onClickPutDownBtn: (piece: HeroArtifact_GameDef_S2C) => toyRequests.putDown(piece, heroUuid),
        },
        {
          type: Style.Magical,
          heroUuid,
          magicalInfo: gear.magical.worn(heroUuid),
          onClickPutOnBtn: () => this.choose(Style.Magical),
          onClickPutDownBtn: ({ uuid }: Magical_GameDef_S2C) => magicalRequests.putDown(uuid, heroUuid),
        },
      );
    }
    this.ui.equipList.setData(slots, { keepPlace: true });
  }

  private choose(kind: Style.Toy | Style.Magical): void {
    const { gear, selectView } = wornKinds[kind];
    if (!UnlockMgr.Ins.checkPass(gear.feature, true).allow) return;
    UIMgr.Ins.open(selectView, UILayerType.View, { heroUuid: this.heroUuid });
  }
}
