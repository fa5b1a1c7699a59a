import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { BattleFormationUtil } from '../BattleFormationUtil';

export interface TeamTab {
  readonly teamId: number;
  readonly teamName: string;
  /** Whether the team fights for the feature that has opened the editor. */
  readonly isCurTeam: boolean;
  selected: boolean;
  onClick(teamId: number): void;
}

const FOLDER = 'hero/ui/formation/';
/** Text colours of the chosen tab and of the others. */
const [CHOSEN_COLOR, OTHER_COLOR] = ['#6b3a10', '#a0703c'];

/** The tab of a team. Locked ones can be tapped, too, to see when they open. */
export class HeroFormationViewMultiTeamItem extends BaseItemRender<TeamTab> {
  private readonly ui = this.parts({ itemBg: GameSprite, curImg: Node, lockImg: Node, teamName: Label });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => this.data.onClick(this.data.teamId));
  }

  override dataChanged(): void {
    const { itemBg, curImg, lockImg, teamName } = this.ui;
    const { teamId, teamName: name, isCurTeam, selected } = this.data;
    const isOpen = BattleFormationUtil.isTeamUnlock(teamId);
    itemBg.source = FOLDER + (selected ? 'chongwu_btn_dq' : 'chongwu_btn_wxz');
    curImg.active = isCurTeam;
    lockImg.active = !isOpen;
    teamName.string = name;
    teamName.node.color = selected ? CHOSEN_COLOR : OTHER_COLOR;
    UIUtils.setGrey(this.node, !isOpen);
  }
}
