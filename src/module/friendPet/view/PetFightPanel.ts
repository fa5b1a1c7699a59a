import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { HeroLine, lineOf } from '#component/hero/HeroLine';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { HeroFormationView } from '#module/formation/views';
import { powerItem } from '#module/friend/items/StaminaPill';
import type { BaseInfo_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';

/** Writes the stamina that a fight costs onto a button. */
export function writePowerCost(button: ColorCostBtnComponent): void {
  button.writeCost(
    EntityDataLoader.Ins.iconOf(powerItem),
    i18n('消耗体力${0}', FriendPetModule.Ins.arrestPowerCost),
  );
}

/** Base of the panels that show the opponent before a fight, for a pet or for the player's own freedom. */
export abstract class PetFightPanel<D = undefined> extends BasePanel<D> {
  override skinName = 'friendPet/prefabs/friendPetChallengePanel';
  protected readonly ui = this.parts({
    title: Label,
    playerHead: PlayerHeadDataComponent,
    headLevel: Node,
    foeCrown: Node,
    foeNet: Node,
    foeFist: Node,
    identityTips: Label,
    playerName: Label,
    playerLevel: Label,
    playerFightCap: Label,
    heroList: HeroLine,
    challengeTips: Label,
    formationBtn: GameButton,
    challengeBtn: ColorCostBtnComponent,
  });

  override updateView(): void {
    // The level is shown beside the avatar, as the net or the fist covers it there.
    this.ui.headLevel.active = false;
    writePowerCost(this.ui.challengeBtn);
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.formationBtn, () => UIMgr.Ins.open(HeroFormationView, UILayerType.View, {}));
    this.onTap(ui.challengeBtn, this.fight);
    const { PetListUpdate, MasterUpdate } = FriendPetModuleEventType;
    for (const event of [PetListUpdate, MasterUpdate] as const) {
      this.hear(FriendPetModule.Ins, event, () => this.isOver && this.close());
    }
  }

  /** Whether there is no reason for the fight any more. The panel then closes. */
  protected abstract get isOver(): boolean;
  protected abstract fight(): void;

  /** `fightCap`: the strength as text. */
  protected drawFoe(
    card: BaseInfo_GameDef_S2C | undefined,
    heroes: Iterable<Hero_GameDef_S2C> | undefined,
    fightCap: string,
  ): void {
    const { ui } = this;
    ui.playerHead.data = { baseInfo: card };
    ui.playerName.string = shownName(card?.name);
    ui.playerLevel.string = `LV.${card?.level ?? 0}`;
    ui.playerFightCap.string = i18n('战力：${0}', fightCap);
    ui.heroList.heroes = lineOf(card?.playerId, heroes);
  }

  protected drawTag(isMaster: boolean): void {
    const { identityTips } = this.ui;
    identityTips.string = i18n(isMaster ? '主人' : '暂无主人');
    const { parent } = identityTips.node;
    if (parent) UIUtils.setGrey(parent, !isMaster);
  }
}
