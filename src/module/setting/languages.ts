import { AgentConfig } from '#core/agent/AgentConfig';
import { LanguageType } from '#core/constant/LanguageType';

/** In the order in which the settings offer them. */
const languages = [LanguageType.Chinese, LanguageType.English];

/** The languages that a player can choose from. Channels but the one for tests speak only their own. */
export function offeredLanguages(): readonly LanguageType[] {
  return AgentConfig.Ins.getAgentCode === 'test' ? languages : [];
}
