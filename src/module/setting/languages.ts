import { AgentConfig } from '#core/agent/AgentConfig';
import { LanguageType } from '#core/constant/LanguageType';

/** Languages in the order of the toggles in the settings. */
const languages = [LanguageType.Chinese, LanguageType.English];

/** Languages that the player can choose from. Only the test channel has more than one. */
export function offeredLanguages(): readonly LanguageType[] {
  return AgentConfig.Ins.getAgentCode === 'test' ? languages : [];
}
