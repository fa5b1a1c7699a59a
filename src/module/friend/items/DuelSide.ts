import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { loaderOf } from '#module/hero/loaderOf';
import type {
  BaseInfo_GameDef_S2C,
  SimpleHero_GameDef_S2C,
  SimpleTeamInfo_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { shownName } from '#rules/player/roleNames';

const MAX_HEROES = 5;

/** A hero as it looked in the fight. The cell is too small for the level. */
export class DuelHero extends BaseItemRender<SimpleHero_GameDef_S2C> {
  private readonly ui = this.parts({ hero: BaseItem });

  override onLoad(): void {
    super.onLoad();
    this.ui.hero.isShowLevelLabel = false;
    this.ui.hero.starPrefab = undefined;
  }

  override dataChanged(): void {
    const { code, dermaCode } = this.data;
    const loader = loaderOf({ code });
    if (loader) loader.showAvatar = dermaCode;
    this.ui.hero.loader = loader;
  }
}

/** One player of a fight, with their team. */
export class DuelSide extends BaseComponent {
  private readonly ui = this.parts({
    head: PlayerHeadDataComponent,
    duelName: Label,
    duelFightCap: Label,
    gp_heros: ListView,
  });

  show(player: BaseInfo_GameDef_S2C | undefined, team: SimpleTeamInfo_GameDef_S2C | undefined): void {
    const { head, duelName, duelFightCap, gp_heros } = this.ui;
    head.data = { baseInfo: player };
    duelName.string = shownName(player?.name);
    duelFightCap.string = String(player?.fightCap ?? 0);
    gp_heros.setData([...(team?.team ?? [])].slice(0, MAX_HEROES));
  }
}
