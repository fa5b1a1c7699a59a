/** Turns the hue of every colour in a drawing. Light, strength, black and white stay as they are. */
export function turnHue(body: string, degrees: number): string {
  return body.replace(/#([0-9a-f]{6}|[0-9a-f]{3})\b/gi, (_, digits: string) => {
    const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
    const [red, green, blue] = [0, 2, 4].map((at) => Number.parseInt(full.slice(at, at + 2), 16) / 255);
    return `#${turned(red, green, blue, degrees)}`;
  });
}

function turned(red: number, green: number, blue: number, degrees: number): string {
  const [high, low] = [Math.max(red, green, blue), Math.min(red, green, blue)];
  const range = high - low;
  const light = (high + low) / 2;
  const strength = range && range / (1 - Math.abs(2 * light - 1));
  const sector =
    high === red ? (green - blue) / range : high === green ? 2 + (blue - red) / range : 4 + (red - green) / range;
  const hue = range ? (sector * 60 + degrees + 360) % 360 : 0;
  const part = (shift: number) => {
    const k = (shift + hue / 30) % 12;
    const value = light - strength * Math.min(light, 1 - light) * Math.max(-1, Math.min(k - 3, 9 - k, 1));
    return Math.round(value * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return part(0) + part(8) + part(4);
}
