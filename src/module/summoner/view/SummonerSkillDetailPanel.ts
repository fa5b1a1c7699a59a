import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { Pair } from '#config/column/columns';
import { SummonerDestinyLO } from '#config/table/player';
import { SkillBaseLO } from '#config/table/skills';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { SkillActionType } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { SummonerModule, SummonerModuleEventType } from '../SummonerModule';
import { summonerRequests } from '../summonerRequests';

/** A page of the destiny book that teaches a skill: what the skill does, and the button to learn it. */
export class SummonerSkillDetailPanel extends BasePanel<{ id: number }> {
  override skinName = 'summoner/prefabs/summonerSkillDetailPanel';
  private readonly ui = this.parts({
    skillIcon: GameSprite,
    skillName: Label,
    skillType: Label,
    skillDesc: Label,
    AttrGroup: Node,
    attrList: ListView,
    btnGroup: Node,
    activeBtn: ColorCostBtnComponent,
  });
  private id = 0;

  override initRunData({ id }: { id: number }): void {
    this.id = id;
  }

  override updateView(): void {
    const { ui } = this;
    const row = SummonerDestinyLO.get(this.id);
    const skill = SkillBaseLO.get(readJson(row?.desSkill)?.[0] ?? 0);
    if (!row || !skill) return;
    const isActive = skill.action === SkillActionType.Action;
    ui.skillIcon.source = ResPathUtils.getShuzhiPath(skill.iconName);
    ui.skillName.string = skill.name;
    ui.skillType.string = isActive ? i18n('主动效果') : i18n('被动效果');
    ui.skillDesc.string = skill.desc;
    const attributes = readJson<readonly Pair[]>(row.baseAttr);
    ui.AttrGroup.active = attributes.length > 0;
    ui.attrList.setData(
      attributes.map(([type, value]): HeroAttrItemData => ({ type, value, valuePrefix: '+', toFixed: 2 })),
    );
    ui.btnGroup.active = this.id === this.next;
    ui.activeBtn.costs = readJson(row.costs);
  }

  override addEvents(): void {
    this.onTap(this.ui.activeBtn, this.onLearn);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.updateView);
  }

  private get next(): number {
    return (SummonerModule.Ins.info?.destinyLevel ?? 0) + 1;
  }

  /** Learns the skill and closes the panel; the destiny book then shows the result. */
  private onLearn(): void {
    const { next } = this;
    const costs = readJson(SummonerDestinyLO.get(next)?.costs);
    if (this.id !== next || summonerRequests.destinyGate.mustWait()) return;
    if (!EntityDataLoader.Ins.checkEnough(costs, true)) return;
    summonerRequests.activateDestiny(next);
    this.close();
  }
}
