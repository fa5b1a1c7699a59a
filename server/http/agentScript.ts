import { SERVICE_PATH } from './Directory';

/** What the host of the page tells the client about itself; some of it may be told otherwise. */
export function agentScript(agentCode: string, changes: object = {}): string {
  const agent = {
    AgentCode: agentCode,
    getAgentCode: agentCode,
    subPlatform: '',
    PtId: '1',
    clientType: 0,
    useThirdSystem: false,
    version: '1',
    checkConfig: {},
    SplashScreenAdvice: true,
    ...changes,
  };
  const service = `new URL('${SERVICE_PATH.slice(1)}', location.href).href`;
  return `globalThis.agent = { HttpSerever: ${service}, ...${JSON.stringify(agent)} };\n`;
}
