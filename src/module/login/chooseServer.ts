import { AgentMgr } from '#core/agent/AgentMgr';
import { ServerHealth, type ServerRecord } from '#core/agent/servers';
import { GameMgr } from '#core/manager/GameMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { LoginServersPanel, LoginView } from './views';

/** Whether the player has a role on the server. Without one, some replies contain an empty list. */
export function hasRole({ playerList }: ServerRecord): boolean {
  return Boolean(playerList && Object.keys(playerList).length);
}

/** Switches to a server, unless it is full or under maintenance. Within the game, this restarts the login. */
export function chooseServer(server: ServerRecord): void {
  const health = Number(server.s_healthStatus);
  if (health === ServerHealth.Maintained) {
    PopMgr.Ins.show(i18n('维护中'));
    return;
  }
  if (health === ServerHealth.Full && !hasRole(server)) {
    PopMgr.Ins.show(i18n('该服已满！'));
    return;
  }
  const isAtLogin = UIMgr.Ins.isOpen(LoginView);
  AgentMgr.Ins.selectServer = server;
  AgentMgr.Ins.swicthServer(isAtLogin);
  UIMgr.Ins.close(LoginServersPanel);
  if (!isAtLogin) GameMgr.Ins.restart();
}
