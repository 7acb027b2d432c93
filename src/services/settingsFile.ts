const SETTING_LINE = /^[ \t]*(?:export[ \t]+)?([\w.-]+)[ \t]*=[ \t]*('[^']*'|"(?:\\"|[^"])*"|`[^`]*`|[^#\n]*)[ \t]*(?:#.*)?$/gm;

/** Reads a settings file: one `NAME=value` a line, values optionally quoted, `#` begins a comment. */
export function parseSettings(text: string): Record<string, string> {
  const lines = text.replace(/\r\n?/g, "\n").matchAll(SETTING_LINE);
  return Object.fromEntries([...lines].map(([, name, value]) => [name, unquote(value.trim())]));
}

function unquote(value: string) {
  const bare = value.replace(/^(['"`])([\s\S]*)\1$/, "$2");
  return value.startsWith('"') ? bare.replaceAll("\\n", "\n").replaceAll("\\r", "\r") : bare;
}
