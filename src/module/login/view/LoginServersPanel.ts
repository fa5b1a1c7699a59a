import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { RECOMMENDED, type ServerGroup } from '#core/agent/servers';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { AreaRow } from '../items/LoginAreaItem';
import type { ServerRow } from '../items/LoginServerItem';

/** All game servers: the groups on the left, the servers of the chosen group on the right. */
export class LoginServersPanel extends BasePanel {
  override skinName = 'player/prefabs/ServersSkin';
  private readonly ui = this.parts({
    list_area: ScrollerListComponent,
    scr_serverList: ScrollerListComponent,
  });
  private groups: readonly ServerGroup[] = [];
  /** Name of the chosen group. Its index changes when groups are added. */
  private chosen = '';

  override initRunData(): void {
    AgentMgr.Ins.getServerList();
  }

  override addEvents(): void {
    this.hear(AgentMgr.Ins, AgentEventType.GetAllServerListSuccess, this.showGroups);
    this.hear(this.ui.list_area, ListEvent.ItemTapped, this.onGroup);
  }

  private showGroups(): void {
    this.groups = AgentMgr.Ins.allServerData;
    const [mine] = this.groups;
    if (!this.groups.some(({ name }) => name === this.chosen)) {
      const isNewcomer = !mine?.list.length && this.groups.length > 1;
      this.chosen = isNewcomer ? RECOMMENDED : (mine?.name ?? '');
    }
    this.ui.list_area.setData(this.groups.map(({ name }) => this.rowOf(name)));
    this.showServers();
  }

  private rowOf(name: string): AreaRow {
    return { name, isSelect: name === this.chosen };
  }

  private onGroup(index: number, row: unknown): void {
    const { name } = row as AreaRow;
    const before = this.groups.findIndex((group) => group.name === this.chosen);
    this.chosen = name;
    for (const i of [before, index]) {
      this.ui.list_area.updateItem(i, this.rowOf(this.groups[i].name));
    }
    this.showServers();
  }

  /** Lists the servers of the chosen group, the newest first. */
  private showServers(): void {
    const group = this.groups.find(({ name }) => name === this.chosen);
    const isMine = group === this.groups[0];
    const servers = [...(group?.list ?? [])].sort((a, b) => Number(b.area) - Number(a.area));
    const list = this.ui.scr_serverList;
    list.setData(servers.map((info): ServerRow => ({ info, showServer: isMine })));
    list.selectOnly(servers.findIndex(({ s_id }) => s_id === AgentMgr.Ins.selectServer?.s_id));
  }
}
