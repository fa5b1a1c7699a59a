import { SERVICE_PATH } from './Directory';

/** The script with which the page's host describes itself to the client. `changes` replaces some of the values. */
export function agentScript(agentCode: string, changes: object = {}): string {
  const agent = {
    AgentCode: agentCode,
    getAgentCode: agentCode,
    subPlatform: '',
    PtId: '1',
    clientType: 0,
    useThirdSystem: false,
    version: '1',
    JSVer: '1',
    resourceVer: '1',
    checkConfig: {},
    SplashScreenAdvice: true,
    ...changes,
  };
  const service = `new URL('${SERVICE_PATH.slice(1)}', location.href).href`;
  return `globalThis.agent = { HttpSerever: ${service}, ...${JSON.stringify(agent)} };\n`;
}
