import { HeroAttrItemComponent } from '#component/attr/HeroAttrItemComponent';
import type { SummonerDestinyLO } from '#config/table/player';
import { SkillBaseLO } from '#config/table/skills';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { readJson } from '#runtime/readJson';
import { SummonerSkillDetailPanel } from '../views';

/** A page of the destiny book, as the path shows it. */
export interface DestinyStation {
  readonly cfg: SummonerDestinyLO;
  readonly actived: boolean;
  /** Whether this page is the next one to learn. */
  readonly selected: boolean;
}

const [LEARNED_COLOR, OTHER_COLOR] = ['#ffe970', '#ede5c6'];
/** Frames of learned pages: with a skill, and with attributes only. */
const [SKILL_FRAME, ATTRIBUTE_FRAME] = ['kit/cell_7', 'kit/cell_3'];
const LOCKED_FRAME = 'kit/cell_0';
/** Folder of the pictures of attributes. The names of the pale ones end with "2". */
const ATTRIBUTE_FOLDER = 'summoner/ui/auto/destinyAttrs/';

/** Station of a page on the destiny book's path: what the page gives, and whether it is learned. */
export class SummonerDestinyItem extends BaseItemRender<DestinyStation> {
  private readonly ui = this.parts({
    frame: GameSprite,
    skillIcon: GameSprite,
    attrIcon: GameSprite,
    selectImg: Node,
    skillName: Label,
    attrItem: HeroAttrItemComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, this.handleTap);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { cfg, actived, selected } = this.data;
    const skill = SkillBaseLO.get(readJson(cfg.desSkill)?.[0] ?? 0);
    const [pair] = readJson(cfg.baseAttr) ?? [];
    const color = actived ? LEARNED_COLOR : OTHER_COLOR;
    ui.frame.source = actived ? (skill ? SKILL_FRAME : ATTRIBUTE_FRAME) : LOCKED_FRAME;
    ui.selectImg.active = selected;
    ui.skillIcon.node.active = skill !== undefined;
    ui.skillName.node.active = skill !== undefined;
    ui.attrIcon.node.active = !skill;
    ui.attrItem.node.active = !skill;
    if (skill) {
      ui.skillIcon.source = ResPathUtils.getShuzhiPath(skill.iconName);
      ui.skillName.string = skill.name;
      ui.skillName.node.color = color;
      UIUtils.setGrey(ui.skillIcon.node, !actived);
    } else if (pair) {
      const [type, value] = pair;
      ui.attrIcon.source = ATTRIBUTE_FOLDER + cfg.icon + (actived ? '' : '2');
      UIUtils.setGrey(ui.attrIcon.node, !actived);
      const colors = { typeTxtColor: color, valueTxtColor: color };
      ui.attrItem.data = { type, value, toFixed: 2, valuePrefix: '+', ...colors };
    }
  }

  private handleTap(): void {
    const { code, desSkill } = this.data.cfg;
    if (readJson(desSkill)?.length) UIMgr.Ins.open(SummonerSkillDetailPanel, UILayerType.View, { id: code });
  }
}
