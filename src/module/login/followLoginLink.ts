import { AgentConfig, type LoginLink } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { SettingModule } from '#core/setting/SettingModule';

/** The account that the player has chosen since the page was opened. */
let chosenAccount = '';

/** Makes an account the one that the next logins take, also if the page's address names another. */
export function chooseAccount(name: string): void {
  chosenAccount = name;
  SettingModule.Ins.addAccountRecord(name);
}

/**
 * Logs in the account named in the page's address, or the one that the player has chosen since, if it isn't the present
 * one and the build allows it. Returns whether that login has begun.
 */
export function followLoginLink(query = globalThis.location?.search.slice(1) ?? ''): boolean {
  const values = query.split('&').map((item) => item.split('=', 2));
  const link = Object.fromEntries(values) as Partial<LoginLink>;
  const { agentCode, PtId } = link;
  if (!agentCode || !PtId || !link.account) return false;
  const account = chosenAccount || link.account;
  const config = AgentConfig.Ins;
  const isPresent =
    agentCode === config.AGENT_CODE && PtId === config.PtId && account === AgentMgr.Ins.account;
  if (isPresent || !config.updateAgent(link as LoginLink)) return false;
  AgentMgr.Ins.login(account);
  return true;
}
