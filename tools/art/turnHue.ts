/** How much each part of a colour weighs for the eye. */
const [RED, GREEN, BLUE] = [0.213, 0.715, 0.072];

/** Turns the hue of every colour in a drawing, and leaves each as light as it is: no fish glows. */
export function turnHue(body: string, degrees: number): string {
  const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
  const rows = [
    [
      RED + cos * (1 - RED) - sin * RED,
      GREEN - cos * GREEN - sin * GREEN,
      BLUE - cos * BLUE + sin * (1 - BLUE),
    ],
    [RED - cos * RED + sin * 0.143, GREEN + cos * (1 - GREEN) + sin * 0.14, BLUE - cos * BLUE - sin * 0.283],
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
