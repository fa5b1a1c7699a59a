import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** A player or a text: the title, or that there are no best fighters. */
export type MvpLine = { readonly words: string } | { readonly player: BaseInfo_GameDef_S2C };

export class MvpItem extends BaseItemRender<MvpLine> {
  private readonly ui = this.parts({
    mvp_title: Label,
    player_node: Node,
    playerHead: PlayerHeadDataComponent,
    playerName: Label,
  });

  override dataChanged(): void {
    const { ui, data } = this;
    const player = 'player' in data ? data.player : undefined;
    ui.mvp_title.string = 'words' in data ? data.words : '';
    ui.player_node.active = player !== undefined;
    ui.playerName.string = player?.name ?? '';
    if (player) ui.playerHead.data = { baseInfo: player };
  }
}
