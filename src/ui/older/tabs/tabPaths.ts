/** The address bar holds a path encoded; a tab may be given it either way. */
function plain(path: string) {
  const trimmed = path.replace(/\/$/, "");
  try {
    return decodeURIComponent(trimmed);
  } catch {
    return trimmed;
  }
}

export const isSamePath = (path: string, other?: string) => other !== undefined && plain(path) === plain(other);

export const isAtOrBelow = (path: string, parent?: string) => parent !== undefined && `${plain(path)}/`.startsWith(`${plain(parent)}/`);

/** What `path` adds to `parent`, which it must lie at or below. */
export const pathBelow = (path: string, parent: string) => plain(path).slice(plain(parent).length);
