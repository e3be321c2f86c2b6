SELECT * FROM orders;|
SELECT * FROM customers;
