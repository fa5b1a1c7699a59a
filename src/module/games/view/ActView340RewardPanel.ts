import { COLOR_2_FONT_COLOR } from '#core/constant/ClientEnum';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { ActivityModule } from '#module/activity/ActivityModule';
import { jars, prizesOf } from '#rules/activities/jars';
import type { FindsRow } from '../items/ActView340RewardPanelComponent';

/** Colours of the count. */
const [ALL_FOUND, SOME_LEFT] = ['#ff666c', '#84e1ff'];

/** The items in a layer's jars apart from the prizes, with the number of found ones. */
export class ActView340RewardPanel extends BasePanel<{ code: number }> {
  override skinName = 'activity/prefabs/views/halloween/ActView340RewardPanel';
  private readonly ui = this.parts({ itemList: ScrollerListComponent });
  private code = 0;

  override updateView(params?: { code: number }): void {
    if (params) this.code = params.code;
    this.ui.itemList.setData(this.rows());
  }

  private rows(): FindsRow[] {
    const part = ActivityModule.Ins.read(this.code, jars);
    if (!part) return [];
    const { config, data } = part;
    const { commons = [] } = prizesOf(config, data.poollayerK) ?? {};
    const groupOf = new Map(commons.map(({ code, group }) => [code, group]));
    const rewardsOf = new Map(commons.map(({ group, gifts }) => [group, gifts]));
    const count = (ids: readonly number[], group: number) =>
      ids.filter((id) => groupOf.get(id) === group).length;
    const placed = data.gameJarShow.map(({ code }) => code);
    const groups = [...rewardsOf]
      .filter(([group]) => group && count(placed, group))
      .sort(([a], [b]) => a - b);
    const rows = groups.flatMap(([group, [thing]]): FindsRow[] => {
      const itemLoader = thing && EntityDataLoader.Ins.getDataLoader(thing);
      if (!itemLoader) return [];
      const [getNum, allNum] = [count(data.zMap, group), count(placed, group)];
      return [
        {
          itemLoader,
          getNum,
          allNum,
          nameColor: COLOR_2_FONT_COLOR[itemLoader.color] ?? '',
          numColor: getNum >= allNum ? ALL_FOUND : SOME_LEFT,
        },
      ];
    });
    return rows.sort((a, b) => b.itemLoader.color - a.itemLoader.color);
  }
}
