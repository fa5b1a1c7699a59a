import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { BattleModule } from '#module/battle/BattleModule';
import { drawDuel } from '#module/season_arena/components/drawDuel';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** A past fight of the arena of all servers, with a button to replay it. */
export class ServerArenaRecordPanelItem extends BaseItemRender<{ recordInfo: BattleRecord_GameDef_S2C }> {
  private readonly ui = this.parts({
    leftPlayerHead: PlayerHeadDataComponent,
    leftPlayerName: Label,
    leftPlayerScore: GameRichText,
    leftResultImg: GameSprite,
    rightPlayerHead: PlayerHeadDataComponent,
    rightPlayerName: Label,
    rightPlayerScore: GameRichText,
    rightResultImg: GameSprite,
    itemBg: GameSprite,
    battleDate: Label,
    watchBtn: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.watchBtn, () => BattleModule.Ins.playBack(this.data.recordInfo.battleUuid));
  }

  override dataChanged(): void {
    const { ui } = this;
    drawDuel(
      {
        left: {
          head: ui.leftPlayerHead,
          name: ui.leftPlayerName,
          score: ui.leftPlayerScore,
          result: ui.leftResultImg,
        },
        right: {
          head: ui.rightPlayerHead,
          name: ui.rightPlayerName,
          score: ui.rightPlayerScore,
          result: ui.rightResultImg,
        },
        ground: ui.itemBg,
        date: ui.battleDate,
      },
      this.data.recordInfo,
      'serverArena/ui/auto/gj_img_shengli',
      'serverArena/ui/auto/gj_img_shibai',
    );
  }
}
