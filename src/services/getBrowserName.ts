// Most browsers also name those that they descend from, so the order matters.
const BROWSERS = { Firefox: /Firefox\//, Edge: /Edg\w*\//, Chrome: /Chrome\/|CriOS\//, Safari: /Safari\// };

export function getBrowserName(): string {
  return Object.entries(BROWSERS).find(([, pattern]) => pattern.test(navigator.userAgent))?.[0] ?? "Unknown";
}
