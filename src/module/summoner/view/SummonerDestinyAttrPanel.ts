import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

/** What all learned pages of the destiny book give together. */
export class SummonerDestinyAttrPanel extends BasePanel<{ attrDic: ReadonlyMap<number, number> }> {
  override skinName = 'summoner/prefabs/summonerDestinyAttrPanel';
  private readonly ui = this.parts({ attrList: ListView });

  override initRunData({ attrDic }: { attrDic: ReadonlyMap<number, number> }): void {
    this.ui.attrList.setData(
      [...attrDic].map(([type, value]): HeroAttrItemData => ({ type, value, toFixed: 2, valuePrefix: '+' })),
    );
  }
}
