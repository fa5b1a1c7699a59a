import { AgentConfig, type LoginLink } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';

/**
 * Logs in the account named in the page's address, if it isn't the present one and the build allows it. Returns whether
 * that login has begun.
 */
export function followLoginLink(query = globalThis.location?.search.slice(1) ?? ''): boolean {
  const values = query.split('&').map((item) => item.split('=', 2));
  const link = Object.fromEntries(values) as Partial<LoginLink>;
  const { agentCode, PtId, account } = link;
  if (!agentCode || !PtId || !account) return false;
  const config = AgentConfig.Ins;
  const isPresent =
    agentCode === config.AGENT_CODE && PtId === config.PtId && account === AgentMgr.Ins.account;
  if (isPresent || !config.updateAgent(link as LoginLink)) return false;
  AgentMgr.Ins.login(account);
  return true;
}
