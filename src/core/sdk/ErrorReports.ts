import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { Account } from '#core/agent/Account';
import { AgentConfig } from '#core/agent/AgentConfig';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/ClientEnum';
import { GameHttp } from '#core/http/GameHttp';
import { httpParams } from '#extension/http/HttpMgr';
import { DeviceUtils } from '#extension/utils/DeviceUtils';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { reportFacts } from './reportFacts';
import type { SDKMgr } from './SDKMgr';

/** Reports errors to the directory service, each combination of message and file once in a run. */
export class ErrorReports {
  private readonly reported = new Set<string>();

  constructor(private readonly sdk: SDKMgr) {}

  report(
    errorMessage: string,
    scriptURI?: string,
    lineNumber?: number,
    columnNumber?: number,
    errorObj = '',
  ): void {
    if (this.sdk.getPerformConfig(PerformType.LogOpen, 0) === 1) return;
    const key = `${errorMessage}_${scriptURI}`;
    if (this.reported.has(key)) return;
    this.reported.add(key);
    LogMgr.log('错误信息：', errorMessage);
    LogMgr.log('出错文件：', scriptURI);
    LogMgr.log('出错行号：', lineNumber);
    LogMgr.log('出错列号：', columnNumber);
    LogMgr.log('错误堆栈：', errorObj);
    const config = AgentConfig.Ins;
    const params = httpParams({
      action: 'get_error',
      username: Account.Ins.account || i18n('空'),
      user_agent: globalThis.navigator?.userAgent ?? '',
      browser_id: DeviceUtils.Ins.getBrowser(),
      version_time: `${config.packageVer}_${config.jsVer}_${PreloadConfigParser.version}`,
      agent_name: config.agent?.AgentName ?? '',
      last_events: UIMgr.Ins.getTopView(UILayerType.View)?.name ?? '',
      name: reportFacts().role_name,
      detail: JSON.stringify({ errorMessage, scriptURI, lineNumber, columnNumber, errorObj }),
    });
    GameHttp.get(HostType.Center, params, (error, text) => {
      if (error) LogMgr.logError('上报错误数据失败');
      else LogMgr.logWarning('上报错误结果', text);
    });
  }
}
