import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TEXTS, setUpApp } from '../../../testing/app';
import { AuthMfaFormComponent } from './auth-mfa-form.component';

const { requestNewSms } = TEXTS.auth.validate2FA.enter;

function setUp(phoneNumber?: string) {
  setUpApp();
  const [sendSmsCode, otpCompleted] = [vi.fn(), vi.fn()];
  const fixture = TestBed.createComponent(AuthMfaFormComponent, {
    bindings: [
      inputBinding('phoneNumber', () => phoneNumber),
      outputBinding('sendSmsCode', sendSmsCode),
      outputBinding('otpCompleted', otpCompleted),
    ],
  });
  fixture.detectChanges();
  const form = fixture.nativeElement as HTMLElement;
  const field = form.querySelector('input') as HTMLInputElement;
  return {
    form,
    field,
    sendSmsCode,
    otpCompleted,
    type: (code: string) => {
      field.value = code;
      field.dispatchEvent(new Event('input'));
    },
    wait: (milliseconds: number) => {
      vi.advanceTimersByTime(milliseconds);
      fixture.detectChanges();
    },
  };
}

describe('code by SMS', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it.each([
    ['+41791234567', '+41 ** *** ** 67'],
    ['', undefined],
  ])('went to %s', (phoneNumber, shown) => {
    expect(setUp(phoneNumber).form.querySelector('b')?.textContent).toBe(shown);
  });

  it('is told once when it is complete, and makes room for another try', () => {
    const { field, type, wait, otpCompleted } = setUp();
    type('12345');
    expect(otpCompleted).not.toHaveBeenCalled();
    type('123456');
    type('123456');
    expect(otpCompleted.mock.calls).toEqual([['123456']]);
    wait(499);
    expect(field.value).toBe('123456');
    wait(1);
    expect(field.value).toBe('');
  });

  it.each([
    'Ihr Sicherheitscode: 123 456',
    '30.12.2026 14:30 123-456 ist Ihr Code',
    'Ihr Code für 079 123 45 67: 123456',
  ])('is found in a message that was pasted as a whole: %s', (message) => {
    const { field, otpCompleted } = setUp();
    const clipboardData = { getData: () => message };
    field.dispatchEvent(Object.assign(new Event('paste'), { clipboardData }));
    expect(otpCompleted.mock.calls).toEqual([['123456']]);
  });

  it('can be sent again, but not at once', () => {
    const { form, wait, sendSmsCode } = setUp();
    form.querySelector('button')?.click();
    wait(0);
    expect(sendSmsCode).toHaveBeenCalledOnce();
    expect(form.querySelector('.ways')?.textContent.trim()).toBe(`${requestNewSms} (10)`);
    wait(8999);
    expect(form.querySelector('button')).toBeNull();
    wait(1);
    expect(form.querySelector('button')?.textContent).toBe(requestNewSms);
  });
});
