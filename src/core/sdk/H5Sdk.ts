import { AgentConfig } from '#core/agent/AgentConfig';
import { copyText, page, reloadPage } from '#engine/host/page';
import { LogMgr } from '#framework/runtime/LogMgr';
import { type HostPlatform, PlatformSdk } from './PlatformSdk';
import { SDKMgrEvents } from './SDKMgrEvents';
import type { AdvertRecord } from './SdkInterface';

/** What a page may offer. */
interface WebPlatform extends HostPlatform {
  loginOut?(): void;
}

/** The client as a web page. */
export class H5Sdk extends PlatformSdk<WebPlatform> {
  constructor() {
    super(page._h5_platform as WebPlatform | undefined);
  }

  override loginOut(): void {
    this.platform?.loginOut?.();
  }

  override async copyToClipBoard(text: string, done?: (success: boolean) => void): Promise<void> {
    const success = await copyText(text).catch(() => false);
    if (!success) LogMgr.logWarning('The page refused to copy');
    done?.(success);
  }

  override restart(): void {
    reloadPage();
  }

  override exitGame(): void {
    window.close();
    // A window that no script opened stays: an empty page is all that can be done.
    location.replace('about:blank');
  }

  override playAds(advert: AdvertRecord): void {
    if (AgentConfig.Ins.getAgentCode === 'test') {
      this.facade?.dispatchEvent(SDKMgrEvents.AdWatchDone, advert);
    } else super.playAds(advert);
  }
}
