import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { ServerHealth, type ServerRecord } from '#core/agent/servers';
import { GameMgr } from '#core/manager/GameMgr';
import { i18n } from '#framework/runtime/i18n';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { LoginServersPanel, LoginView } from './views';

/** Whether the player has a role there; some answers hold an empty list for none. */
export function hasRole({ playerList }: ServerRecord): boolean {
  return Boolean(playerList && Object.keys(playerList).length);
}

/** Goes over to a server, unless it takes nobody now. From within the game that leads through the login. */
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
  AgentMgr.Ins.selectServer = server;
  AgentMgr.Ins.swicthServer();
  UIMgr.Ins.close(LoginServersPanel);
  if (!UIMgr.Ins.isOpen(LoginView)) restartOnceKnown();
}

/** The next login asks where the account has played last. The login server must have heard of it by then. */
function restartOnceKnown(): void {
  const agent = AgentMgr.Ins;
  const ends = [AgentEventType.LoginLoginSuccess, AgentEventType.LoginLoginError];
  const restart = () => {
    for (const end of ends) agent.removeListener(end, restart);
    GameMgr.Ins.restart();
  };
  for (const end of ends) agent.addListener(end, restart);
}
