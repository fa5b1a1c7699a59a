import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleModule } from '#module/battle/BattleModule';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { drawDuel } from './drawDuel';

/** A past fight of the season arena, with a button to replay it. */
export class SeasonArenaBattleRecordItem extends BaseItemRender<BattleRecord_GameDef_S2C> {
  private readonly ui = this.parts({
    playerHead_node_l: PlayerHeadDataComponent,
    name_lb_l: Label,
    integral_lb_l: GameRichText,
    leftResultImg: GameSprite,
    playerHead_node_r: PlayerHeadDataComponent,
    name_lb_r: Label,
    integral_lb_r: GameRichText,
    rightResultImg: GameSprite,
    itemBg: GameSprite,
    battleDate: Label,
    detail_Btn: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.detail_Btn, () => BattleModule.Ins.playBack(this.data.battleUuid));
  }

  override dataChanged(): void {
    const { ui } = this;
    drawDuel(
      {
        left: {
          head: ui.playerHead_node_l,
          name: ui.name_lb_l,
          score: ui.integral_lb_l,
          result: ui.leftResultImg,
        },
        right: {
          head: ui.playerHead_node_r,
          name: ui.name_lb_r,
          score: ui.integral_lb_r,
          result: ui.rightResultImg,
        },
        ground: ui.itemBg,
        date: ui.battleDate,
      },
      this.data,
      'season_arena/ui/ui/gj_img_shengli',
      'season_arena/ui/ui/gj_img_shibai',
    );
  }
}
