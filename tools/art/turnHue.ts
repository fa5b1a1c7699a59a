/** Weights of red, green and blue in the brightness that the eye sees. */
const [RED, GREEN, BLUE] = [0.213, 0.715, 0.072];
/** Shares of red, green and blue in the new green after a rotation by 90 degrees. */
const [FROM_RED, FROM_GREEN, FROM_BLUE] = [143, 140, -283].map((thousandths) => thousandths / 1000);

/** Rotates the hue of every colour in a drawing, and keeps its brightness. */
export function turnHue(body: string, degrees: number): string {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  const rows = [
    [
      RED + cos * (1 - RED) - sin * RED,
      GREEN - cos * GREEN - sin * GREEN,
      BLUE - cos * BLUE + sin * (1 - BLUE),
    ],
    [
      RED - cos * RED + sin * FROM_RED,
      GREEN + cos * (1 - GREEN) + sin * FROM_GREEN,
      BLUE - cos * BLUE + sin * FROM_BLUE,
    ],
    [
      RED - cos * RED - sin * (1 - RED),
      GREEN - cos * GREEN + sin * GREEN,
      BLUE + cos * (1 - BLUE) + sin * BLUE,
    ],
  ];
  return body.replace(/#([0-9a-f]{6}|[0-9a-f]{3})\b/gi, (_, digits: string) => {
    const full = digits.length === 3 ? digits.replace(/./g, '$&$&') : digits;
    const parts = [0, 2, 4].map((at) => Number.parseInt(full.slice(at, at + 2), 16));
    const turned = rows.map((row) => row.reduce((sum, weight, i) => sum + weight * parts[i], 0));
    return `#${turned.map(toHex).join('')}`;
  });
}

const toHex = (part: number) =>
  Math.round(Math.min(255, Math.max(0, part)))
    .toString(16)
    .padStart(2, '0');
