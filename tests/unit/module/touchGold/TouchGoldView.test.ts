import { expect, it, vi } from 'vitest';
import { Label } from '#engine/text/Label';
import { touchGoldModule } from '#module/touchGold/touchGoldModule';
import { TouchGoldView } from '#module/touchGold/views';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

it('writes the prices of both buttons alike, also at the first opening', async () => {
  readGame(main, preload);
  openStage();
  new FakeLine();
  vi.spyOn(touchGoldModule.Ins, 'info', 'get').mockReturnValue({ freeTimes: 0, hBuyTimes: 0 } as never);
  await show(TouchGoldView);
  const priceOn = (button: string) => find(button).find('costNum')?.getComponent(Label)?.string;
  expect([priceOn('oneBtn'), priceOn('tenBtn')]).toEqual([
    expect.stringMatching(/^x\d/),
    expect.stringMatching(/^x\d/),
  ]);
});
