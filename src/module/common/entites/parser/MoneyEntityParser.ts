import { WalletModule } from '#framework/service/WalletModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { BaseEntityParser } from './BaseEntityParser';
import { RegisterEntityParser } from './RegisterEntityParser';

@RegisterEntityParser(EntityType.EEntityTypeMoney)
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
