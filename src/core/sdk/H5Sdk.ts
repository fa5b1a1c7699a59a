import { AgentConfig } from '#core/agent/AgentConfig';
import { copyText, page, pageAddress, reloadPage } from '#engine/host/page';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { type HostPlatform, PlatformSdk } from './PlatformSdk';
import { SDKMgrEvents } from './SDKMgrEvents';
import type { AdvertRecord } from './SdkInterface';
import { readShareLink, SHARE_PARAMETER } from './sharedLinks';

/** Functions that the host of a web page may offer. */
interface WebPlatform extends HostPlatform {
  loginOut?(): void;
}

/** The client as a web page. */
export class H5Sdk extends PlatformSdk<WebPlatform> {
  constructor() {
    super(page._h5_platform as WebPlatform | undefined);
    if (!this.platform) readShareLink();
  }

  /** Shares through the host; without one, copies a link that the player can send by hand. */
  override async share(record: { type: number; friendId?: number }): Promise<void> {
    if (this.platform) {
      super.share(record);
      return;
    }
    const link = new URL(pageAddress());
    link.hash = '';
    link.search = `${SHARE_PARAMETER}=${record.type}.${record.friendId ?? 0}`;
    const isCopied = await copyText(link.href).catch(() => false);
    PopMgr.Ins.show(isCopied ? i18n('链接已复制，快发给好友吧') : link.href);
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
    // Only windows that a script has opened can be closed. Others show an empty page instead.
    location.replace('about:blank');
  }

  override playAds(advert: AdvertRecord): void {
    if (AgentConfig.Ins.getAgentCode === 'test') {
      this.facade?.dispatchEvent(SDKMgrEvents.AdWatchDone, advert);
    } else super.playAds(advert);
  }
}
