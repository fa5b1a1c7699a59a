import type { RuleSection } from '#component/help/CommonRulerHelperComp';
import { ModuleHelpLO } from '#config/table/guide';
import type { HelpRow } from '#config/table/helpRow';
import type { EventTouch } from '#engine/input/EventTouch';
import { ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { toastLayers, UIEventType, type UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';

export interface CommonRulerHelperData {
  /** Feature whose rules are read from the tables; `content` is then ignored. */
  moduleId?: number;
  content?: readonly HelpRow[];
}

/** The rules of a feature, in numbered sections. A tap closes them, and so does any other view except toasts. */
export class CommonRulerHelperView extends BasePanel<CommonRulerHelperData> {
  override skinName = ResPathUtils.getPrefabPath('view/common/commonRuleHelperView');
  private readonly ui = this.parts({
    touchNode: GameButton,
    ScrollListView: ScrollView,
    gp_content: ListView,
  });

  override updateView(data?: CommonRulerHelperData): void {
    if (!data) return;
    const { moduleId, content } = data;
    const rules = moduleId ? ModuleHelpLO.get(moduleId)?.content : undefined;
    if (moduleId && !rules) PopMgr.Ins.show(i18n('找不到对应说明配置'));
    this.updateContent(moduleId ? readJson(rules) : (content ?? []));
  }

  override addEvents(): void {
    this.onTap(this.ui.touchNode, this.handleTap);
    this.hear(UIMgr.Ins, UIEventType.Open, this.onOther);
  }

  updateContent(rows: readonly HelpRow[]): void {
    this.ui.gp_content.setData(rows.length ? sectionsOf(rows) : []);
    this.ui.ScrollListView.contentPosition = { x: 0, y: 0 };
  }

  private handleTap({ target }: EventTouch): void {
    const { ScrollListView: list } = this.ui;
    // The button contains the list, so the end of a drag counts as a tap on it.
    if (target !== list.node || !list.isMoving) this.onMaskerTap();
  }

  private onOther(name: string, layer: UILayerType): void {
    if (name !== this.name && !toastLayers.includes(layer)) this.close();
  }
}

/** An empty row ends a section, and so does the end of the list. */
export function sectionsOf(rows: readonly HelpRow[]): RuleSection[] {
  const sections: RuleSection[] = [];
  let [title, lines] = ['', ''];
  for (const [text = '', flag = 0] of [...rows, [] as const]) {
    if (flag) title = i18n(text);
    else if (text) lines += `${i18n(text)}\n`;
    else {
      sections.push({ lb_title: title, content: lines, index: sections.length + 1 });
      [title, lines] = ['', ''];
    }
  }
  return sections;
}
