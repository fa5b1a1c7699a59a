import { WalletModule } from '#framework/service/WalletModule';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import { BaseEntityParser } from './BaseEntityParser';
import { RegisterEntityParser } from './RegisterEntityParser';

@RegisterEntityParser(EEntityType_Common_Enum.EEntityTypeMoney)
export class MoneyEntityParser extends BaseEntityParser {
  handleClientReward(): void {
    this.change(1);
  }

  handleClientCost(): void {
    this.change(-1);
  }

  private change(sign: 1 | -1): void {
    const { code, num = 0 } = this.entity;
    WalletModule.Ins.setCurrency(code, WalletModule.Ins.getCurrency(code) + sign * num);
  }
}
