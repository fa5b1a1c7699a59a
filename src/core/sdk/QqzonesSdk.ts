import { BaseSDK } from './BaseSDK';
import type { SdkFacade } from './SdkInterface';

/** QQ Zone gives no login, purchase or sharing of its own. */
export class QqzonesSdk extends BaseSDK {
  override init(facade: SdkFacade): void {
    super.init(facade);
    facade.jscb('initCB', { method: 'initCB' });
  }

  override getOsCode(): number {
    return 0;
  }
}
