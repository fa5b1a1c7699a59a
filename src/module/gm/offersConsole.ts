import { AgentConfig } from '#core/agent/AgentConfig';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';

/** Whether the channel offers the testers' console. The server checks each command itself. */
export function offersConsole(): unknown {
  const isTestChannel = AgentConfig.Ins.AGENT_CODE === 'test';
  return SDKMgr.Ins.getPerformConfig<unknown>(PerformType.OpenGM, isTestChannel);
}
