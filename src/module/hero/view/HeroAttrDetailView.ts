import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { ATTR_CONFIG } from '#core/constant/ClientEnum';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { Attr } from '#proxy/proto/BattleProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Of a row with its gap, and of what stands around the rows. */
const [ROW, FRAME] = [52, 106];
const HIGHEST = 1000;
/** Added to an attribute's number: a share of it. A hero's own rates are shares, under their plain numbers. */
const SHARE = 500;
const shownType = (type: number) => (type > Attr.Anger && type < SHARE ? type + SHARE : type);

/** Every attribute that a hero has. */
export class HeroAttrDetailView extends BasePanel<{ heroPB: Hero_GameDef_S2C }> {
  override skinName = 'hero/prefabs/heroAttrDetailView';
  private readonly ui = this.parts({ attrs: ScrollerListComponent });

  override initRunData({ heroPB: { attr } }: { heroPB: Hero_GameDef_S2C }): void {
    const { attrs } = this.ui;
    const known = Array.from(attr, ([type, value]) => [shownType(type), value] as const).filter(
      ([type, value]) => ATTR_CONFIG[type] && Number(value) > 0,
    );
    this.root.height = Math.min(HIGHEST, FRAME + ROW * known.length);
    attrs.dataProvider = known
      .sort(([a], [b]) => a - b)
      .map(([type, value], i): HeroAttrItemData => {
        return { type, value: Number(value), toFixed: 2, formatValue: true, showBackgroung: i % 2 === 0 };
      });
  }
}
