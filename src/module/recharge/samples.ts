import { samples } from '#framework/view/samples';
import { RechargePage } from '#module/common/ResourceBarConfig';
import * as views from './views';

/** Rows of a QR code that says "TEST": 21 bits each, as numbers to base 36. */
const QR_ROWS =
  '18nsv mywx wspp wpr1 wr4t mxj5 18prz 64g 1146u gb4d 17hj5 12ole eg65 4e2 18qei mv97 wqk7 wtn3 wopd mzf9 18qvw';

/** The QR code as a data URL, as hosts deliver it. */
function payCode(): string {
  const lines = QR_ROWS.split(' ').map((line) => Number.parseInt(line, 36).toString(2).padStart(21, '0'));
  const dots = lines.flatMap((line, y) =>
    [...line].map((bit, x) => (bit === '1' ? `M${x} ${y}h1v1h-1z` : '')),
  );
  const size = `xmlns='http://www.w3.org/2000/svg' width='420' height='420' viewBox='-1 -1 23 23'`;
  const picture = `<svg ${size}><path fill='#fff' d='M-1 -1h23v23h-23z'/><path d='${dots.join('')}'/></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(picture)}`;
}

export default samples(views, {
  RechargeView: () => ({ index: RechargePage.Diamonds }),
  QQIOSRechargePanel: () => ({ url: 'https://pay.example/order/1', name: '点券', price: 30 }),
  QrcodePanel: () => ({ qrCode: payCode(), orderId: '1' }),
});
