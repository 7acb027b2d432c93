import DOMPurify from "dompurify";
import { externalAddress } from "~/services/phone/openExternal";

const ALLOWED_TAGS = [
  "h1 h2 h3 h4 h5 h6 p div span section article header footer address blockquote pre center hr br",
  "a img figure figcaption b strong i em u s strike del ins mark small sub sup code abbr cite q font",
  "ul ol li dl dt dd table caption colgroup col thead tbody tfoot tr th td",
].flatMap((names) => names.split(" "));

// No `class`: the application's own style sheets would apply.
const ALLOWED_ATTR = [
  "id name style title lang dir href src alt width height",
  "align valign color face size start type reversed colspan rowspan span scope border cellpadding cellspacing",
].flatMap((names) => names.split(" "));

/** Keeps a document's formatting and nothing that runs, embeds or asks. A link that leads neither within it nor outside loses its address. */
export function sanitizeHtml(html: string): DocumentFragment {
  const fragment = DOMPurify.sanitize(html, { ALLOWED_TAGS, ALLOWED_ATTR, ALLOW_DATA_ATTR: false, RETURN_DOM_FRAGMENT: true });
  if (!fragment) return document.createDocumentFragment();
  for (const link of fragment.querySelectorAll("[href]")) {
    const href = link.getAttribute("href") ?? "";
    if (!href.startsWith("#") && !externalAddress(href)) link.removeAttribute("href");
  }
  return fragment;
}
