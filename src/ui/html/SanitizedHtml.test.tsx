/*
 * Tests what survives sanitizing, where clicks on links lead, and which addresses `openExternal`
 * refuses. The window's `open` is mocked, so nothing really opens.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { openExternal } from "~/services/phone/openExternal";
import { SanitizedHtml } from "./SanitizedHtml";

it.each([
  ['<h2 id="fees" style="color: red">Fees</h2>', '<h2 id="fees" style="color: red">Fees</h2>'],
  ['<p onclick="steal()" class="Button">Hi</p>', "<p>Hi</p>"],
  ['<p>Hi</p><script>steal()</script><style>p { display: none }</style><img onerror="steal()">', "<p>Hi</p><img>"],
  ['<p>Hi</p><embed><object></object><svg onload="steal()"></svg>', "<p>Hi</p>"],
  ['<form action="https://evil.example"><b onclick="steal()">Password</b><input name="password"></form>', "<b>Password</b>"],
  ['<a href=" java\tscript:steal()">Go</a>', "<a>Go</a>"],
  ['<a href="sms:555">Go</a><a href="/customers">On</a>', "<a>Go</a><a>On</a>"],
  ['<a href="tel:555" target="_top">Call</a>', '<a href="tel:555">Call</a>'],
])("shows %s as %s", (html, shown) => {
  // The first child is the component's own wrapper; its inner HTML is the sanitized document
  // alone.
  const { container } = render(<SanitizedHtml html={html} />);
  expect(container.firstElementChild?.innerHTML).toBe(shown);
});

it("opens a link outside, scrolls to an anchor within, and lets the browser follow neither", () => {
  const open = vi.spyOn(window, "open").mockReturnValue(null);
  render(<SanitizedHtml html='<a href="https://example.com/a"><b>Site</b></a><a href="#fees">Jump</a><h2 id="fees">Fees</h2>' />);
  const scroll = vi.spyOn(screen.getByText("Fees"), "scrollIntoView");

  // "Site" is the `<b>` inside the link, so the handler has to find the enclosing anchor.
  // `fireEvent.click` returns false when the default action was prevented.
  const wasFollowed = ["Site", "Jump"].map((text) => fireEvent.click(screen.getByText(text)));
  expect(wasFollowed).toEqual([false, false]);
  // One call in the list also proves that "#fees" wasn't sent to a new window.
  expect(open.mock.calls).toEqual([["https://example.com/a", "_blank", "noopener,noreferrer"]]);
  expect(scroll).toHaveBeenCalledOnce();
});

// An address without a scheme is refused just like one with a scheme that isn't allowed.
it.each(["javascript:steal()", "data:text/html,hi", "file:///etc/hosts", "//example.com", ""])("refuses to open %j", async (url) => {
  const open = vi.spyOn(window, "open").mockReturnValue(null);
  expect(await openExternal(url)).toBe(false);
  expect(open).not.toHaveBeenCalled();
});
