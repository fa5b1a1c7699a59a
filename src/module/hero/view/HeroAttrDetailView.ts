import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { ATTR_CONFIG } from '#core/constant/ClientEnum';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Every attribute that a hero has. */
export class HeroAttrDetailView extends BasePanel<{ heroPB: Hero_GameDef_S2C }> {
  override skinName = 'hero/prefabs/heroAttrDetailView';
  private readonly ui = this.parts({ attrs: ScrollerListComponent });

  override initRunData({ heroPB: { attr } }: { heroPB: Hero_GameDef_S2C }): void {
    const known = [...attr].filter(([type, value]) => ATTR_CONFIG[type] && Number(value) > 0);
    this.ui.attrs.dataProvider = known
      .sort(([a], [b]) => a - b)
      .map(([type, value], i): HeroAttrItemData => {
        return { type, value: Number(value), toFixed: 2, formatValue: true, showBackgroung: i % 2 === 0 };
      });
  }
}
