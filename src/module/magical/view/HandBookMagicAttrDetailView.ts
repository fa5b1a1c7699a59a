import { MagicalLO, MagicalPoolLO, MagicalUpstarLO } from '#config/table/magicals';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { sumPairs } from '#rules/growth/sumPairs';
import { readJson } from '#runtime/readJson';
import type { AttrRange } from '../items/HandBookMagicAttrComp';
import { MagicalUtil } from '../MagicalUtil';

/** The random attributes and skills that a kind of artifact can have. */
export class HandBookMagicAttrDetailView extends BasePanel<{ magicalCode: number }> {
  override skinName = 'handBook/prefabs/view/handBookMagicAttrDetailView';
  private readonly ui = this.parts({
    basicAttrList: ListView,
    heroSkills: ListView,
    skillSomeNode: Node,
    touchNode: Node,
  });

  override initRunData({ magicalCode }: { magicalCode: number }): void {
    const row = MagicalLO.get(magicalCode);
    const [pool] = readJson(row?.initEntryNum) ?? [];
    const ids = new Set([...MagicalPoolLO.store].flatMap(({ poolId, id }) => (poolId === pool ? [id] : [])));
    const lines = [...MagicalUpstarLO.store].filter(({ code }) => ids.has(code));
    const top = MagicalUtil.getMagicalMaxStar();
    const skills = lines.filter(({ skill, level }) => skill && level === top);
    const sumsAt = (star: number) => {
      const rows = lines.filter(({ skill, level }) => !skill && level === star);
      return sumPairs(rows.flatMap(({ attr }) => readJson(attr).slice(0, 1)));
    };
    const best = sumsAt(top);
    const ranges = [...sumsAt(0)].map(([type, value]): AttrRange => {
      return {
        name: GeneralConfig.getAttrName(type),
        value1: GeneralConfig.getAttrValueStr(type, value, 2),
        valueMax: GeneralConfig.getAttrValueStr(type, best.get(type) ?? value, 2),
        color: row?.color ?? 0,
      };
    });
    this.ui.basicAttrList.setData(ranges);
    this.ui.heroSkills.setData(skills.map(({ skill }) => ({ code: skill })));
    this.ui.skillSomeNode.active = this.ui.heroSkills.node.active = skills.length > 0;
  }

  override addEvents(): void {
    this.hear(this.ui.touchNode, TouchType.TOUCH_END, this.onMaskerTap);
  }
}
